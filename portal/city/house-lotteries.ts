/** The lotteries by which popular projects allocate their flats. */
import type { BuyerGroup, HouseLotteryRecord } from '@/api/records/house-lottery'
import { daysAgo, random, table, times } from '../core'
import { optionsOf } from '../settings/categories'
import { cases } from './cases'
import { houses, type House } from './houses'
import { paragraphs } from './sketching'

/**
 * The days from the start of one stage to the start of the next.
 */
const STAGE_DAYS = 4

const grid = (...rows: (string | number)[][]) =>
  `<table>${rows.map((cells) => `<tr>${cells.map((cell) => `<td>${cell}</td>`).join('')}</tr>`).join('')}</table>`

/** Generates a project's lottery. It has the project's id, and its progress depends on `house_lottery_state`. */
function lottery({ id, title, house_lottery_state }: House): HouseLotteryRecord {
  const dice = random(`lottery ${id}`)
  const stages = optionsOf('house_lottery').map(({ key }) => key)
  // The position of the project's stage decides what the lottery shows: applicants from 1, pass
  // rates and the list of approved families from 2, results from 3.
  const reached = stages.indexOf(house_lottery_state)
  // The current stage started a day ago and ends at `daysAgo(-2)`, two days ahead; the next starts
  // three days ahead. The stage before ran from five to two days ago, so the periods follow each
  // other without overlapping.
  const period = (key: string, stage: number) => ({
    [`${key}_start_date`]: daysAgo((reached - stage) * STAGE_DAYS + 1),
    [`${key}_end_date`]: daysAgo((reached - stage - 1) * STAGE_DAYS + 2),
  })
  const group = (key: BuyerGroup, flats: number) => {
    // There are at least twice as many applicants as flats, so a win rate stays at or below 50:
    // 100 flats and 400 applicants give 25. With no flats or in the first stage the count is 0,
    // and the `&&` below then returns 0 instead of dividing by it.
    const applicants = reached ? flats * dice.int(2, 6) + dice.int(0, flats) : 0
    return {
      [`${key}_nums`]: key === 'yfjt' ? String(flats) : flats,
      [`${key}_apply_nums`]: applicants,
      [`${key}_win_rate`]: applicants && Number(((flats / applicants) * 100).toFixed(1)),
      [`${key}_pass_rate`]: reached > 1 ? dice.int(880, 990) / 10 : '',
    }
  }
  // The approved list and the results share these eight rows. The results use `toReversed`, which
  // copies, so the approved list keeps its order.
  const applicants = times(8, (number) => [`A${1000 + number}`, `${dice.pick([...'王李张刘陈杨'])}**`])

  // The periods and groups have computed keys, so they are merged in as separate objects. The
  // `intention_apply` period gets the same dates as the second stage.
  return Object.assign(
    {
      id,
      house_id: id,
      title: `${title}摇号`,
      intention_apply_way: '线上登记',
      intention_apply_link: 'https://example.com/register',
      lottery_condition: '具有本市购房资格',
      condition_description: '登记时冻结验资款50万元，摇号结束后三个工作日内解冻。',
      house_build_info: [{ title: '1号楼' }, { title: '2号楼' }, { title: '5号楼' }],
      sale_plan:
        paragraphs(`${title}本次推出三栋，由公证机构主持摇号，按摇号顺序选房。`) +
        grid(['楼栋', '套数'], ...['1号楼', '2号楼', '5号楼'].map((building) => [building, dice.int(48, 96)])),
      intention_publicize:
        reached > 1 ? paragraphs('以下家庭通过了资格审核。') + grid(['登记号', '姓名'], ...applicants) : '',
      lottery_result:
        reached > 2
          ? paragraphs('选房顺序如下。') +
            grid(['顺序', '登记号', '姓名'], ...applicants.toReversed().map((row, at) => [at + 1, ...row]))
          : '',
    },
    ...stages.map(period),
    period('intention_apply', 1),
    group('rcf', id === cases.house.lotteryEarly ? 0 : dice.int(20, 40)),
    group('wfjt', dice.int(90, 140)),
    group('yfjt', dice.int(40, 80)),
  )
}

/**
 * Projects below the id of the `lottery` case get no row here even if they have a lottery state.
 */
export const houseLotteries = table<HouseLotteryRecord>('HouseLottery', (db) =>
  houses
    .all(db)
    .filter((house) => house.house_lottery_state && house.id >= cases.house.lottery)
    .map(lottery),
)
