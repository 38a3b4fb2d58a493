import { showModal } from '@/runtime/overlays'
import { PERMISSION_USES } from './permission-uses'
import { storage } from './storage'
import { system } from './system'

const TITLES = { camera: '需要使用相机', microphone: '需要使用麦克风', location: '需要获取您的位置' }

/**
 * Says what the app uses a permission for. Call this before the phone may ask for the permission. Only the first call
 * shows a dialog, and only on Android, whose own question contains no reason.
 */
export async function explainPermission(permission: keyof typeof PERMISSION_USES): Promise<void> {
  const key = `${permission}Explained`
  if (system.info.platform !== 'android' || storage.get(key)) return
  const content = PERMISSION_USES[permission]
  await showModal({ title: TITLES[permission], content, showCancel: false, confirmText: '继续' })
  storage.set(key, 'true')
}
