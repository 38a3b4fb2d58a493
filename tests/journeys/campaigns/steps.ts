import type { App } from '../../support/app'
import { expect } from '../../support/journey'
import { phoneAnswers } from '../../support/steps'

/** Shares with a WeChat friend, in the sheet that `opener` opens. Resolves to the shared link and texts. */
export async function shareBy(app: App, opener: string) {
  await phoneAnswers(app, 'share', 'send', 'success')
  await app.tap(opener)
  await app.tap('微信好友')
  await expect.poll(() => app.phoneCalls('share', 'send')).toHaveLength(1)
  const [sent] = (await app.phoneCalls('share', 'send')).flat() as { link: string; title: string; summary: string }[]
  return { ...sent!, address: sent!.link.slice(sent!.link.indexOf('/com/')) }
}

/** Makes the poster. Resolves to its size in the poster's own pixels. */
export async function posterBy(app: App, opener: string) {
  await app.tap(opener)
  const picture = app.screen.getByRole('img', { name: '海报' })
  await picture.waitFor()
  return picture.evaluate(async (img: HTMLImageElement) => {
    await img.decode()
    return [img.naturalWidth / 4, img.naturalHeight / 4]
  })
}
