import { api } from '@/api'
import { isOn } from '@/api/switches'
import { shell } from '@/platform/shell'
import { system } from '@/platform/system'
import { showModal } from '@/runtime'
import { isWebAddress } from './values'

/** The check in progress. Further calls of `checkVersion` wait for it, so that the app offers the update only once. */
let runningCheck: Promise<boolean> | undefined

/** Offers the user an update of the app, if there is one. Resolves to whether the installed version is current. */
export const checkVersion = () => (runningCheck ??= check().finally(() => (runningCheck = undefined)))

async function check(): Promise<boolean> {
  const installed = { version: await shell.versionCode(), os: system.info.platform }
  const { data, message } = await api.getVersion(installed)
  const { download_url, version_code = '', is_force } = data ?? {}
  if (!isWebAddress(download_url)) return !download_url && message === 'ok'
  const content = `发现新版本${version_code}，是否立即更新？`
  if (await showModal({ title: '提示', content, showCancel: !isOn(is_force), stays: true }))
    shell.openOutside(download_url)
  return false
}
