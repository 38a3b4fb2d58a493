import { computed, reactive, watch } from 'vue'
import { useRateSettings, useValidation } from './calculator'
import { BENCHMARK, downPaymentAt, loanOf, numberData, ratesFor, rateTable, yearData, type RateRow } from './loan'

type RateKind = 'rate' | 'gjjrate'

/** The form of a loan: amounts in 万 as typed, the positions of the pickers, and the rates that follow from them. */
export function loanCalculatorMixin() {
  const systemRateData = useRateSettings()
  const rateData = computed(() => rateTable(systemRateData.value))
  const amounts = reactive({ houseTotal: '', dkzeTotal: '' as string | 0, gjjDaiKuan: '', syDaiKuan: '' })
  const chosen = reactive({ numberValue: 2, yearValue: 0, rateValue: 1 })
  /** The steppers change `data` alone, the pickers its labels too. */
  const data = reactive({ rate: 0, gjjrate: 0 })
  const rateNames = reactive({ rate: '', gjjrate: '' })
  const years = computed(() => yearData[chosen.yearValue]!.id)

  const validate = useValidation(amounts, {
    houseTotal: '请输入房屋总价',
    dkzeTotal: '请输入贷款总额',
    gjjDaiKuan: '请输入公积金贷款',
    syDaiKuan: '请输入商业贷款',
  })

  function takeRates(row: RateRow, term: number, kinds: RateKind[] = ['rate', 'gjjrate']) {
    for (const kind of kinds) {
      data[kind] = ratesFor(row, term)[kind]
      rateNames[kind] = `${row.name}(${data[kind]}%)`
    }
  }

  const deriveLoan = () => (amounts.dkzeTotal = loanOf(amounts.houseTotal, numberData[chosen.numberValue]!.id))

  /** The site's usual down payment may come late, and then leaves the user's choice alone. */
  let isPicked = false
  function numberChange(position: number) {
    isPicked = true
    chosen.numberValue = position
    deriveLoan()
  }

  function yearChange(position: number) {
    chosen.yearValue = position
    takeRates(rateData.value[chosen.rateValue]!, years.value)
  }

  /** A picked row gives its longest term's rate. Only the commercial picker is remembered for a change of the term. */
  function rateChange(kind: RateKind, position: number) {
    if (kind === 'rate') chosen.rateValue = position
    takeRates(rateData.value[position]!, Infinity, [kind])
  }

  takeRates(BENCHMARK, years.value)
  watch(systemRateData, (settings) => {
    if (isPicked) return
    chosen.numberValue = downPaymentAt(settings['other.rate_sf'])
    if (amounts.houseTotal) deriveLoan()
  })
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
    data,
    rateNames,
    years,
    validate,
    numberChange,
    yearChange,
    rateChange,
  })
}
