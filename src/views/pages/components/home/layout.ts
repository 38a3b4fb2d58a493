/** Converts the site's settings group "control_mobile" to the layout of the home page. */
import type { SettingValue } from '@/api'
import { isOn, isString } from '@/utils'

export type ControlData = Partial<Record<string, SettingValue>>

export const SPACES = {
  banner: 'space_mi_1607658938',
  headlines: 'space_mi_1607651295',
  adviser: 'space_mi_1607657287',
  broker: 'space_mi_1608797787',
  quickRow: 'space_mi_1647415300',
}

const PREFIX = 'control_mobile_index_'
const DEFAULT_BANNER_HEIGHT = 140

/**
 * The types of content. `name` is part of the names of their settings, `key` is their card key, and `asks` names the
 * setting that enables their request.
 */
const CONTENTS = [
  {
    name: 'house',
    key: 'houses',
    tab: '新房优选',
    asks: 'open',
    space: 'space_mi_1607655448',
    adverts: 'space_mi_1616126594',
  },
  {
    name: 'sale',
    key: 'sale',
    tab: '热门二手房',
    asks: 'open',
    space: 'space_mi_1607655472',
    adverts: 'space_mi_1616126649',
  },
  {
    name: 'rent',
    key: 'rent',
    tab: '品质租房',
    asks: 'open',
    space: 'space_mi_1607655493',
    adverts: 'space_mi_1616126699',
  },
  {
    name: 'shop',
    key: 'community',
    tab: '精选小区',
    asks: 'open',
    space: 'space_mi_1607655605',
    adverts: 'space_mi_1616126729',
  },
  { name: 'news', key: 'news', tab: '热门资讯', asks: 'switch', space: 'space_mi_1625451177' },
  { name: 'ask', key: 'ask', tab: '房产问答', asks: 'open', space: 'space_mi_1623923697' },
]

const SALESMEN = [
  { key: 'adviser', title: '置业顾问', space_uid: SPACES.adviser },
  { key: 'broker', title: '经纪人', space_uid: SPACES.broker },
]

/** A tab with a list of cards. `key` is the card key, `space_uid` the push space that contains the items. */
export interface TabPlan {
  title: string
  key: string
  space_uid: string
}

/** A block of cards. Without a title of its own, it has that of its push space. */
export interface BlockPlan extends Omit<TabPlan, 'title'> {
  title?: string
  /** "alone" is a list, "scroll" a carousel. */
  style: string
  advertSpace?: string
}

/** Returns functions that read the group's settings. Their names are given without the prefix. */
function fieldsOf(controlData: ControlData) {
  const value = (name: string) => controlData[PREFIX + name]
  const text = (name: string) => String(value(name) ?? '')
  return {
    text,
    on: (name: string) => isOn(value(name)),
    list: (name: string, found = value(name)) => (Array.isArray(found) ? found.filter(isString) : []),
    /** Parses the site's own blocks or tabs. Each line has the format "title|space id|card key". */
    lines: (name: string) =>
      text(name)
        .split(/\r?\n/)
        .map((line) => line.split('|')),
  }
}

type Fields = ReturnType<typeof fieldsOf>

const ownBlocks = ({ lines }: Fields): BlockPlan[] =>
  lines('self_alone').flatMap(([title, space_uid, key]) =>
    space_uid === undefined ? [] : { title, space_uid, key: key || 'houses', style: 'alone' },
  )

const ownTabs = ({ lines }: Fields): TabPlan[] =>
  lines('self_tab').flatMap(([title = '', space_uid = '', key, tooMany]) =>
    key === undefined || tooMany !== undefined ? [] : { title, space_uid, key },
  )

/**
 * Returns the blocks and the feed's tabs: first the site's own blocks, then the contents of its sort list, each as a
 * block or as a tab.
 */
function arrange(fields: Fields, contents: typeof CONTENTS) {
  const blocks = new Map(ownBlocks(fields).map((block) => [block.space_uid, block]))
  const listTabs: TabPlan[] = []
  for (const entry of fields.list('sort')) {
    if (entry === `${PREFIX}self_tab`) listTabs.push(...ownTabs(fields))
    const content = contents.find(({ name }) => PREFIX + name === entry)
    if (!content) continue
    const { name, key, tab, space: space_uid, adverts: advertSpace } = content
    if (!fields.on(`${name}_open`) && !fields.on(`${name}_switch`)) continue
    const style = fields.text(`${name}_style`)
    if (style === 'tab') listTabs.push({ title: tab, key, space_uid })
    else blocks.set(key, { key, space_uid, style, advertSpace })
  }
  return { blocks: [...blocks.values()], listTabs }
}

export function homeLayout(controlData: ControlData, askSwitch: SettingValue) {
  const fields = fieldsOf(controlData)
  const { on, text, list } = fields
  const contents = CONTENTS.filter(({ name }) => name !== 'ask' || isOn(askSwitch))
  const fetched = contents.filter(({ name, asks }) => on(`${name}_${asks}`) && text(`${name}_style`) !== 'tab')
  const salesmen: TabPlan[] = SALESMEN.filter(({ key }) => on(`${key}_open`))

  return {
    search: on('search_open') && {
      fixed: on('search_fixed'),
      rightBtnIcon: text('search_right_icon'),
      rightBtnText: text('search_right_text') || undefined,
      rightBtnUrl: text('search_right_url'),
    },
    banner: on('swiper_open') && {
      height: Number.parseFloat(text('swiper_height')) || DEFAULT_BANNER_HEIGHT,
      rounded: text('swiper_raduis') === 'radius',
    },
    statistics: on('statistics_navs'),
    pagedIcons: text('navs_style') === 'swiper',
    priceTypes: on('price') ? list('price_type') : [],
    headlines: on('toutiao') && (on('price') || isOn(controlData.quick_navs_switch)),
    salesmen,
    ...arrange(fields, contents),
    /** The push spaces of all content below the icons. They are loaded with two requests: blocks and adverts. */
    blockSpaces: [
      ...(on('toutiao') ? [SPACES.headlines] : []),
      ...salesmen.map(({ space_uid }) => space_uid),
      ...fetched.map(({ space }) => space),
      ...ownBlocks(fields).map(({ space_uid }) => space_uid),
    ].reverse(),
    advertSpaces: [SPACES.quickRow, ...fetched.flatMap(({ adverts }) => adverts ?? [])].reverse(),
    invitesLogin: on('login_open'),
  }
}

export type HomeLayout = ReturnType<typeof homeLayout>
