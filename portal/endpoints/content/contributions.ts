/*
 * Lets users submit and maintain their own content: community applications, company news, sheets
 * of listings, posts, questions and vote entries. The first four get their list, create and update
 * endpoints from one factory, which takes rules, filled fields and a view for each kind. Questions
 * and vote entries are wired by hand, since a question is only created here and a vote entry has
 * different rules for enrolling and editing.
 */
import { momentCard, questionCard } from '../../answers/content'
import { sheetCard } from '../../answers/sheets'
import { placeTitles, roomTitles, titles } from '../../answers/titles'
import { communities } from '../../city/communities'
import { markets, whyNotOffered } from '../../city/listings'
import { moments } from '../../city/moments'
import { questions } from '../../city/questions-and-comments'
import { voteEntries, voteProjects, type VoteEntry } from '../../city/votes'
import {
  check,
  choicesIn,
  create,
  isIn,
  keysIn,
  list,
  maxLength,
  mine,
  oneOf,
  refuse,
  required,
  timeOf,
  update,
  type Context,
  type Db,
  type Endpoints,
  type Row,
  type Rules,
  type Selection,
  type Table,
} from '../../core'
import { communityApplications, companyNews, sheets, type CommunityApplication } from '../../office/contributions'
import { isOptionOf } from '../shared/taking'
import { looksAfter } from './moderation'

/**
 * Describes one kind of row to `own`. What is given here applies to creating and updating alike,
 * except for `first`, `where` and `by`.
 */
interface Kept<T> {
  rules: Rules | ((context: Context) => Rules)
  /** `fill` sets fields whenever the row is saved, `first` only when it is created. */
  fill?: (context: Context) => Partial<T>
  first?: Partial<T>
  view?: (row: T, context: Context) => unknown
  /** Selects the rows that the user may manage. By default, their own. */
  where?: (row: T, context: Context) => boolean
  by?: Selection<T>['by']
}

/** Creates the endpoints with which users list, add and edit their rows. */
const own = <T extends Row & { user_id?: number }>(
  path: string,
  rows: Table<T>,
  { first, by, where = mine, ...how }: Kept<T>,
): Endpoints => ({
  [`GET admin/${path}/list`]: list(rows, { where, by, view: how.view }),
  [`POST admin/${path}/create`]: create(rows, {
    ...how,
    // The filled fields are merged last and win over `first`. The update endpoint never receives
    // `first`, so an edit does not reset values such as `checked` or `clicks`. A kind without
    // `fill` works too, as Object.assign skips undefined.
    fill: (context) => Object.assign({}, first, how.fill?.(context)),
  }),
  [`POST admin/${path}/update`]: update(rows, { ...how, where }),
})

/**
 * Reads the named fields as numbers, with 0 for what is missing or not numeric: '12' gives 12,
 * 'abc' gives 0.
 */
const numbersIn = ({ body }: Context, ...fields: string[]) =>
  Object.fromEntries(fields.map((field) => [field, Number(body[field]) || 0]))

/**
 * The type of the application decides which fields are needed. Only the applications for house
 * types and photos must point to an existing community.
 */
function applicationRules(context: Context): Rules {
  const community_id = required('小区', isIn(context, communities))
  // Compares the exact title with the existing communities, not with other applications.
  const isNew = check((title) => !communities.all(context).some((community) => community.title === title), '已经存在')
  switch (context.body.object_type) {
    case 'communities':
      return { title: required('小区名称', isNew) }
    case 'house_types':
      return {
        community_id,
        title: required('标题'),
        shi: required('室'),
        cate_type: required('物业类型'),
        tujis: required('户型图片'),
      }
    case 'photos':
      return { community_id, data: required('图片') }
    default:
      // This rule ignores its value and always returns a message, so an unknown type is turned
      // down whatever else was sent.
      return { object_type: () => '申请类型无效' }
  }
}

/**
 * Rows that were never updated show their creation time as updated_at. An application without
 * pictures keeps `data` undefined.
 */
const application = (row: CommunityApplication) => ({
  ...row,
  ...placeTitles(row),
  ...roomTitles(row),
  ...titles(row, { cate_type: 'cate_type' }),
  updated_at: row.updated_at ?? row.created_at,
  data: row.data?.map((entry) => ({ ...entry, ...titles(entry, { type: 'photos' }) })),
})

function sheetRules(context: Context): Rules {
  // Any type but 'rents' selects the sales here; the rule for object_type below rejects values
  // other than the two.
  const market = markets[context.body.object_type === 'rents' ? 'rents' : 'sales']
  // Reads the listings of the sheet as stored before this save. If no sheet is found the list is
  // empty, and each listing has to be on offer.
  const held = sheets.find(context, context.body.id)?.object_id ?? []
  // Listings that have been sold may stay on their sheet.
  const bar = (id: string) => {
    // Existence and ownership are tested first and apply to listings already on the sheet as well.
    // If a sheet holds 3 and 5 and both are sold, saving 3 and 5 passes, while adding a sold 8
    // returns the reason from whyNotOffered.
    const listing = market.find(context, id)
    if (!listing || !mine(listing, context)) return '房源不存在'
    return held.includes(id) ? undefined : whyNotOffered(listing)
  }
  return {
    title: required('分享标题'),
    object_type: required('资源类型', oneOf('sales', 'rents')),
    // Returns the first objection found, or undefined if no listing has one, which is also the
    // result for an empty selection.
    object_id: (ids) => keysIn(ids).map(bar).find(Boolean),
    share_icon: required('分享图标'),
    share_desc: required('分享内容'),
  }
}

/**
 * Shared by enrolling and editing. Editing checks these three alone, since the project and the
 * object are rules of enrolment.
 */
const entryRules = { title: required('标题'), thumb: required('缩略图'), content: required('展示文案') }
const entry = (row: VoteEntry, db: Db) => ({ ...row, project: voteProjects.find(db, row.project_id) })

const enterVote = create(voteEntries, {
  rules: (db) => ({
    ...entryRules,
    project_id: required('投票活动', isIn(db, voteProjects)),
    object_id: required('参赛对象'),
  }),
  view: entry,
  fill(context) {
    const project = voteProjects.get(context, context.body.project_id)
    const object_id = Number(context.body.object_id)
    // Enrolment closes at the moment the project begins.
    if (timeOf(project.begin_time) < Date.now()) refuse('报名已截止')
    // An object can enter a project once, whoever enrols it. The comparison is strict, which is
    // why object_id was turned into a number and the id is taken from the loaded project, not from
    // the request.
    if (voteEntries.all(context).some((row) => row.project_id === project.id && row.object_id === object_id))
      refuse('已经报名，请勿重复提交')
    return { project_id: project.id, object_id, votes: 0 }
  },
})

export const contributions: Endpoints = {
  ...own('apply', communityApplications, { rules: applicationRules, first: { object_id: null }, view: application }),
  ...own('news-company', companyNews, {
    rules: { title: required('标题'), content: required('内容') },
    first: { checked: 1, category: 'gongsidongtai' },
    by: ['user_id', 'category'],
  }),
  ...own('subject-page', sheets, {
    rules: sheetRules,
    first: { checked: 1, clicks: 0 },
    by: ['object_type'],
    fill: ({ body }) => ({ object_id: keysIn(body.object_id) }),
    view: sheetCard,
  }),
  ...own('moment', moments, {
    rules: { content: required('内容', maxLength(1000)) },
    // Runs on edits too, so an edit that leaves out house_id sets it to 0, and one without a list
    // of pictures empties tujis.
    fill: (context) => ({
      ...numbersIn(context, 'house_id', 'house_type_id', 'community_id', 'object_id'),
      ...choicesIn(context.body, 'tags', 'object_type'),
      tujis: Array.isArray(context.body.tujis) ? context.body.tujis : [],
    }),
    first: { checked: 1 },
    where: looksAfter,
    view: momentCard,
  }),

  'POST question/create': create(questions, {
    login: true,
    rules: { title: required('标题', maxLength(200)), category: required('分类', isOptionOf('ask')) },
    // The 0 stands for a question without a best answer; setting one is possible only while this
    // value is falsy.
    fill: (context) => ({ best_answer_id: 0, ...numbersIn(context, 'house_id', 'community_id') }),
    view: questionCard,
  }),

  'GET admin/vote/object/self': list(voteEntries, { where: mine, view: entry }),
  'POST admin/vote/object/enroll': enterVote,
  'POST admin/vote/object/create': enterVote,
  'POST admin/vote/object/update': update(voteEntries, { where: mine, rules: entryRules, view: entry }),
}
