import { api } from '@/api'
import { isOn } from '@/api/switches'
import { shell } from '@/platform/shell'
import { system } from '@/platform/system'
import { showModal } from '@/runtime'
import { isWebAddress } from './values'

let runningCheck: Promise<boolean> | undefined

/**
 * Checks for a new version of the app, and offers the update to the user. Resolves to whether the installed version is
 * current. Calls during a running check share its result, so that the update is offered only once.
 */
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
