import { computed, reactive, watch } from 'vue'
import { useRateSettings, useValidation } from './calculator'
import { BENCHMARK, downPaymentAt, loanOf, numberData, ratesFor, rateTable, yearData } from './loan'

const KINDS = ['rate', 'gjjrate'] as const

export type RateKind = (typeof KINDS)[number]

/** The state of a loan calculator: the typed amounts in 万, the selected options, and the interest rates. */
export function loanCalculatorMixin() {
  const settings = useRateSettings()
  const systemRateData = computed(() => settings.data ?? {})
  const amounts = reactive({ houseTotal: '', dkzeTotal: '' as string | 0, gjjDaiKuan: '', syDaiKuan: '' })
  const chosen = reactive({ numberValue: 2, yearValue: 0 })
  /** Whether the user has selected the benchmark. The site's rates may load later and must not replace it. */
  const usesBenchmark = reactive({ rate: false, gjjrate: false })
  /** Whether the user has typed a rate. Another term, or the site's rates, must not replace it. */
  const isTyped = { rate: false, gjjrate: false }
  /** The interest rates. While the user is typing, a rate can be an incomplete text, such as "4.". */
  const data = reactive<Record<RateKind, number | string>>({ rate: 0, gjjrate: 0 })
  const rateNames = reactive({ rate: '', gjjrate: '' })
  const years = computed(() => yearData[chosen.yearValue]!.id)
  /** Returns the rows that have a rate for the selected term. */
  const rowsOf = (kind: RateKind) =>
    rateTable(systemRateData.value).filter((row) => ratesFor(row, years.value)[kind] >= 0)
  const rateData = computed(() => ({ rate: rowsOf('rate'), gjjrate: rowsOf('gjjrate') }))
  const rowFor = (kind: RateKind) => (usesBenchmark[kind] ? BENCHMARK : rateData.value[kind][0]!)

  const validate = useValidation(amounts, {
    houseTotal: '请输入房屋总价',
    dkzeTotal: '请输入贷款总额',
    gjjDaiKuan: '请输入公积金贷款',
    syDaiKuan: '请输入商业贷款',
  })

  function takeRate(kind: RateKind) {
    const row = rowFor(kind)
    const rate = ratesFor(row, years.value)[kind]
    rateNames[kind] = `${row.name}(${rate}%)`
    if (!isTyped[kind]) data[kind] = rate
  }

  /** Replaces a typed rate with the one in the table. */
  function resetRate(kind: RateKind) {
    isTyped[kind] = false
    takeRate(kind)
  }

  function typeRate(kind: RateKind, rate: number | string) {
    // The stepper also reports the rates that it gets from the table.
    isTyped[kind] = rate !== ratesFor(rowFor(kind), years.value)[kind]
    data[kind] = rate
  }

  const deriveLoan = () => (amounts.dkzeTotal = loanOf(amounts.houseTotal, numberData[chosen.numberValue]!.id))

  /** Whether the user has selected a down payment. The site's default may load later and must not replace it. */
  let isPicked = false
  function numberChange(position: number) {
    isPicked = true
    chosen.numberValue = position
    deriveLoan()
  }

  function yearChange(position: number) {
    chosen.yearValue = position
    KINDS.forEach(takeRate)
  }

  function rateChange(kind: RateKind, position: number) {
    usesBenchmark[kind] = rateData.value[kind][position] === BENCHMARK
    resetRate(kind)
  }

  KINDS.forEach(takeRate)
  function takeSettings() {
    // Until now, the benchmark has replaced the site's rates.
    KINDS.filter((kind) => rowFor(kind) !== BENCHMARK).forEach(takeRate)
    if (isPicked) return
    chosen.numberValue = downPaymentAt(systemRateData.value['other.rate_sf'])
    if (amounts.houseTotal) deriveLoan()
  }
  watch(systemRateData, takeSettings, { once: true })
  watch(() => amounts.houseTotal, deriveLoan)
  for (const field of ['houseTotal', 'gjjDaiKuan', 'syDaiKuan'] as const) {
    watch(
      () => amounts[field],
      () => validate(field),
    )
  }

  return reactive({
    systemRateData,
    rateData,
    amounts,
    chosen,
    usesBenchmark,
    data,
    rateNames,
    years,
    validate,
    numberChange,
    yearChange,
    rateChange,
    typeRate,
    resetRate,
  })
}
