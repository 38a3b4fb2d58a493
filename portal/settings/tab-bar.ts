/*
 * Flattens the five tabs into single settings, one for each tab and field, which makes 35 keys
 * such as "mobile_navs_2_url".
 */
import { icon } from './icon'

const tabs = [
  ['首页', '/', 'home'],
  ['新房', '/house/list', 'buildings'],
  ['发现', '/aspect/list', 'compass'],
  ['消息', '/im/list', 'message-circle'],
  ['我的', '/main/index', 'user'],
] as const

/** The group "mobile_navs". With "mobile_navs_3_middle" at "1" the third tab is raised. */
export const tabBar = Object.fromEntries(
  tabs.flatMap(([text, url, name], index) => {
    // Tabs count from 1, so the third tab has index 2.
    const id = String(index + 1)
    const fields = {
      id,
      url,
      text,
      thumb: icon(name, '666666'),
      thumb_hover: icon(name, 'dd2222'),
      switch: '1',
      middle: '0',
    }
    // The field's name becomes the end of the key, so renaming a field renames a setting.
    return Object.entries(fields).map(([field, value]) => [`mobile_navs_${id}_${field}`, value])
  }),
)
