/** The questions of the wizard in `findhouse.vue`, and the request with the answers. */
import { sent, type Answers, type Question } from './options'

export const BUYING = 'maifang'

/** The default answers. These two questions have no option "不限". */
export const FIRST_ANSWERS: Answers = { buy_type: BUYING, which_buy: 'shoutao' }

/**
 * `step` is the page of the wizard on which `questionsAt` returns the question.
 */
const ask = (step: number, category: string, title: string) => ({ step, category, title })

export const BUY_TYPE = ask(1, 'buy_type', '你要买房？')

/**
 * In `fields`, the key is the name in the request and the value is the option set whose answer it
 * takes: `price` is filled from `zj`.
 */
const buying = {
  questions: [
    ask(1, 'zj', '你的预算是多少？'),
    ask(1, 'which_buy', '你是首套购房还是第二套？'),
    ask(2, 'house_type', '你想买新房还是二手房？'),
    ask(2, 'shi', '你想住几居室的房子？'),
    ask(3, 'help_tag', '你购房的目的是什么？'),
    ask(3, 'mj', '你想买多大面积的房子？'),
    ask(3, 'cx', '你什么朝向的房子？'),
    ask(3, 'lcs', '你想住高楼层还是低楼层？'),
    ask(3, 'fl', '你对楼龄有什么要求？'),
    ask(3, 'tslp', '你希望楼盘有什么特色？'),
  ],
  /** The option set for each field of the request. */
  fields: {
    which_buy: 'which_buy',
    house_type: 'house_type',
    purpose: 'help_tag',
    cx: 'cx',
    lcs: 'lcs',
    fl: 'fl',
    tslp: 'tslp',
    price: 'zj',
  },
}

/**
 * The rent budget has its own set, `rent_zj`, but is sent as `zj`. The sets `shi` and `mj` serve
 * both branches, so `helpRequestRecord` sends them itself.
 */
const renting = {
  questions: [
    ask(1, 'zlfs', '你喜欢的租房方式？'),
    ask(1, 'rent_cate_type', '你想租的房源类型？'),
    ask(2, 'rent_zj', '你的预算租金是多少？'),
    ask(2, 'shi', '你想租几居室的房子？'),
    ask(2, 'ting', '你想租几厅的房子？'),
    ask(2, 'wei', '你想租几卫的房子？'),
    ask(3, 'mj', '你租多大面积的房子？'),
    ask(3, 'fyts_rent', '你希望房源有什么特色？？'),
  ],
  fields: { cate_type: 'rent_cate_type', zlfs: 'zlfs', zj: 'rent_zj', ting: 'ting', wei: 'wei', feature: 'fyts_rent' },
}

/**
 * `shi` and `mj` occur twice here, with a different title for each branch.
 */
export const ALL_QUESTIONS: Question[] = [BUY_TYPE, ...buying.questions, ...renting.questions]

/**
 * Any answer other than BUYING, even a missing one, selects renting.
 */
const branchOf = ({ buy_type }: Answers) => (buy_type === BUYING ? buying : renting)

/**
 * Never returns BUY_TYPE, because it belongs to neither branch.
 */
export const questionsAt = (step: number, answers: Answers): Question[] =>
  branchOf(answers).questions.filter((question) => question.step === step)

export interface Contact {
  phone: string
  vercode: string
}

/**
 * Sends the fields of the chosen branch only, so answers left over from the other one stay out.
 * Unanswered questions and "不限" become empty strings; `buy_type` goes out unchanged.
 */
export function helpRequestRecord(answers: Answers, contact: Contact) {
  const { buy_type, shi, region, mj } = answers
  const own = Object.entries(branchOf(answers).fields).map(([field, category]) => [field, sent(answers[category])])
  return { buy_type, shi: sent(shi), ...contact, region: sent(region), mj: sent(mj), ...Object.fromEntries(own) }
}
