/*
 * Follows pictures from the file chooser through reading, cropping and upload to the posted form.
 * Most tests open a form with an album or a single picture, choose generated files, and compare
 * the requests. Those about timing call holdUploads first, and then store, refuse or drop each
 * upload by its number, which makes every order of events repeatable. A submission made during an
 * upload waits for it, so such a test submits first and lets the uploads finish afterwards.
 */
import type { FormFieldRecord } from '@/api/records/form'
import { choices, hidden, image, radio, text } from '../../../src/forms/shared/fields'
import type { App, OpenOptions } from '../../support/app'
import { choose } from '../../support/choices'
import { answerWith, CREATE, fileOf, inputs, openForm, UPDATE } from '../../support/form'
import { expect, benchTest as test } from '../../support/journey'
import {
  chooseFiles,
  type ChosenFile,
  expectNoPlace,
  holdUploads,
  photoWithPlace,
  picture,
  slowDownReading,
} from '../../support/media'
import { logInByCode } from '../../support/steps'

const UPLOAD = 'upload/image'
/**
 * The number makes each address distinct, so an assertion can tell which picture ended up at which
 * place.
 */
const room = (app: App, number: number) => `${app.url}/pictures/room/${number}.svg`
const album = (props?: Partial<FormFieldRecord>) => image('tujis', '图集', { multiple: true, ...props })
const avatar = image('avatar', '头像', { crop_width: 300, crop_height: 200, is_reduce: 1, keep_origin: 1 })

/**
 * A form without a record is a new one; with a record, it is an edit of id 7. The options are
 * spread last, so even an explicit `as: undefined` replaces the agent and opens the form as a
 * visitor.
 */
function open(app: App, data: FormFieldRecord[], record?: object, options?: OpenOptions) {
  return openForm(app, { file: fileOf(...data), record: record && { id: 7, ...record } }, { as: 'agent', ...options })
}

/** A form whose album is only visible while "贷款" is selected. */
const albumForLoans = {
  ...fileOf(
    radio('paid', '付款方式', { options: choices(['loan', '贷款'], ['cash', '现金']), value: 'loan' }),
    album({ required: true }),
  ),
  filter_field: { key: 'paid', data: { key_loan: ['tujis'] } },
}

const addTile = (app: App) => app.screen.getByRole('button', { name: '相册/拍照' })
/**
 * This is a snapshot without waiting. Poll it wherever the number still has to change.
 */
const uploading = (app: App) => app.text('上传中...').count()

for (const { by, mouse } of inputs)
  test(`an album is refused empty, filled, sent and edited (by ${by})`, async ({ app }) => {
    let form = await open(app, [album({ required: true })], undefined, { mouse })
    await form.submit()
    await app.sees('图集不能为空！')

    const photo = await picture(app)
    // The second of the four files has a type that is not allowed. It must be reported by name
    // without stopping the other three.
    await chooseFiles(app, addTile(app), photo, { ...photo, name: 'scan.bmp', mimeType: 'image/bmp' }, photo, photo)
    await app.sees('scan.bmp：只允许上传jpg,jpeg,png,gif,webp格式图片')
    await app.answer('确定')
    await form.submit()
    const tujis = (await form.posted(CREATE)).tujis as { thumb: string }[]
    expect(tujis).toEqual([1, 2, 3].map((sort) => ({ thumb: expect.stringMatching(/^http.*\.png$/), desc: '', sort })))
    // imgIndex is the place in the choice, where the refused file held 1, so the uploads carry 0,
    // 2 and 3. The posted sort has no such gap. The list is sorted because parallel uploads may
    // arrive in any order.
    const parts = (await app.requests(UPLOAD)).map(({ body }) => `${body.imgIndex} ${body.dataType}`)
    expect(parts.sort()).toEqual(['0 json', '2 json', '3 json'])

    // The added picture comes last in spite of its sort of 0: stored pictures are shown in the
    // order of the list.
    const stored = [...tujis, { thumb: room(app, 1), sort: 0, id: 44 }]
    form = await open(app, [album()], { tujis: stored }, { mouse })
    await app.tap('删除第1张图片')
    await app.sees('是否删除图片？')
    await app.answer('确定')
    await app.sees('删除成功')
    // After the deletion, the third picture is the added one. Its new sort of 3 equals that of the
    // last upload, so it moves before that one, which is pushed to 4. The third picture in the
    // next round is therefore a different one, and gets the text 客厅.
    for (const [item, placeholder, typed] of [
      ['修改排序', '请输入排序数字', '3'],
      ['修改说明', '请输入说明信息', '客厅'],
    ] as const) {
      await app.tap('第3张图片')
      await app.page.getByRole('button', { name: item }).click()
      await app.screen.getByPlaceholder(placeholder).fill(typed)
      await app.still()
      // A tap beside the popup does not discard the text.
      await app.page.mouse.click(187, 20)
      await app.still()
      await app.tap('提交')
    }
    await form.submit()
    // The typed sort is posted as the string '3', while computed ones are numbers. The id 44 of
    // the stored picture is not sent back.
    expect((await form.posted(UPDATE)).tujis).toEqual([
      tujis[1],
      { thumb: room(app, 1), desc: '', sort: '3' },
      { ...tujis[2], desc: '客厅', sort: 4 },
    ])
  })

test('a photo is uploaded without the place where it was taken', async ({ app }) => {
  const form = await open(app, [album()])
  await chooseFiles(app, addTile(app), await photoWithPlace())
  await form.submit()
  const [{ thumb }] = (await form.posted(CREATE)).tujis as [{ thumb: string }]
  await expectNoPlace(thumb)
})

test('photos that the phone is still reading count as unsent input, and are posted within the maximum', async ({
  app,
}) => {
  const form = await open(app, [album({ limit: 3 })])
  await slowDownReading(app)
  const photo = await picture(app)
  await chooseFiles(app, addTile(app), photo, photo)
  // The second choice comes while the first two files are still being read. They already take up
  // places, so 2 + 1 reaches the limit of 3 and the next tap is refused.
  await chooseFiles(app, addTile(app), photo)
  await addTile(app).tap()
  await app.sees('已达到最大上传限制')
  await app.tap('返回')
  await app.sees('填写的内容还没有提交，确定离开吗？')
  await app.answer('取消')
  await form.submit()
  expect((await form.posted(CREATE)).tujis).toHaveLength(3)
})

test('one dialog names all files that cannot be read, while the other photos are still uploading', async ({ app }) => {
  const form = await open(app, [album()])
  const uploads = await holdUploads(app)
  // The name and the type promise a JPEG, but the content starts like a HEIC file, so the problem
  // shows only when the file is read. The second bad file fails because it has no bytes.
  const heic = { name: 'beach.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('....ftypheic....') }
  const empty = { ...heic, name: 'cloud.jpg', buffer: Buffer.alloc(0) }
  await slowDownReading(app, 1000)
  await chooseFiles(app, addTile(app), heic, await picture(app), empty)
  // A tap waits for several frames. On a slow machine, it would come after the errors, and submit the form without files.
  await form.button.dispatchEvent('click')
  await app.sees('beach.jpg、cloud.jpg无法读取，请选择其他文件')
  await app.answer('确定')
  await app.misses('cloud.jpg')
  // The good picture goes on uploading after the dialog. The submission made during the reading
  // has been called off, so nothing is posted even when this upload is stored.
  expect(await uploading(app)).toBe(1)
  await uploads.store(0, room(app, 1))
  await expect.poll(() => uploading(app)).toBe(0)
  expect(await app.requests(CREATE)).toEqual([])
})

test('the user reads how many photos were taken if they have chosen too many', async ({ app }) => {
  // The limit of 20 is set above the 12 files, so that the maximum of 9 for one choice applies and
  // not that of the album.
  await open(app, [album({ limit: 20 })])
  await chooseFiles(app, addTile(app), ...Array.from<ChosenFile>({ length: 12 }).fill(await picture(app)))
  await app.sees('最多可选择9张图片，其余3张没有添加')
  await app.answer('确定')
  await expect.poll(() => app.requests(UPLOAD)).toHaveLength(9)
})

test.describe('if the session ends during an upload', () => {
  async function loseSession(app: App) {
    const form = await open(app, [album()])
    // With `renew: false`, the session cannot be continued silently, and the form has to send the
    // user to the login page.
    await app.control('expire', { renew: false })
    await slowDownReading(app)
    await chooseFiles(app, addTile(app), await picture(app))
    // Reading is slowed down, so the submission is already waiting when the upload meets the ended
    // session.
    await form.submit()
    await app.at('mainLoginLogin')
    return form
  }

  test('the photo is uploaded and sent after the same user has logged in', async ({ app }) => {
    const form = await loseSession(app)
    await logInByCode(app, '13800000011')
    // Nobody taps the button again: the waiting submission goes on by itself after the login.
    expect((await form.posted(CREATE)).tujis).toHaveLength(1)
  })

  test('nothing is uploaded or sent if another user logs in', async ({ app }) => {
    await loseSession(app)
    await logInByCode(app, '13800000001')
    await addTile(app).waitFor()
    // Both lists below are about requests that must not come, so the page has to come to rest
    // before they are read.
    await app.settled()
    // The one upload in the log is the attempt that led to the login page. A second entry would
    // mean that the photo was sent under the other user's account.
    const refused = expect.anything()
    expect([await app.requests(UPLOAD), await app.requests(CREATE)]).toEqual([[refused], []])
  })
})

test('a picture can be deleted during its upload, and the waiting submission continues without it', async ({ app }) => {
  const form = await open(app, [album()])
  const uploads = await holdUploads(app)
  await chooseFiles(app, addTile(app), await picture(app), await picture(app))
  await uploads.store(0, room(app, 1))
  await form.submit()
  // The submission waits for this second picture alone, as the first one is stored. Deleting it
  // removes the last obstacle, and the form is posted with one picture.
  await app.tap('删除第2张图片')
  await app.answer('确定')
  expect((await form.posted(CREATE)).tujis).toEqual([{ thumb: room(app, 1), desc: '', sort: 1 }])
})

test('after a picture has been deleted with the keyboard, the next one has the focus', async ({ app }) => {
  await open(app, [album()], { tujis: [1, 2].map((number) => ({ thumb: room(app, number) })) }, { mouse: true })
  await app.screen.getByLabel('删除第1张图片').focus()
  await app.page.keyboard.press('Enter')
  await app.page.getByRole('button', { name: '确定' }).focus()
  await app.page.keyboard.press('Enter')
  // The former second picture has moved up and is now called the first, so the focus is on a
  // different picture under the old label.
  await expect(app.screen.getByLabel('第1张图片', { exact: true })).toBeFocused()
  await expect(app.screen.getByLabel('第2张图片', { exact: true })).toHaveCount(0)
})

test('a picture is sent once more if the connection breaks', async ({ app }) => {
  const form = await open(app, [album()])
  const uploads = await holdUploads(app)
  await chooseFiles(app, addTile(app), await picture(app), await picture(app))
  await form.submit()
  // Every attempt gets its own number. Uploads 0 and 1 are the first attempts, and 2 and 3 are
  // their repetitions. Which picture is repeated first is left open, so only the number of
  // pictures is checked.
  await uploads.drop(0)
  await uploads.drop(1)
  await uploads.store(2, room(app, 1))
  await uploads.store(3, room(app, 2))
  expect((await form.posted(CREATE)).tujis).toHaveLength(2)
})

test('pictures are kept when their field is hidden during the upload', async ({ app }) => {
  const form = await openForm(app, { file: albumForLoans }, { as: 'agent' })
  const uploads = await holdUploads(app)
  await chooseFiles(app, addTile(app), await picture(app), await picture(app), await picture(app))
  await uploads.store(2, room(app, 3))
  await expect.poll(() => uploading(app)).toBe(2)
  await choose(app, '付款方式', '现金')
  await addTile(app).waitFor({ state: 'detached' })
  // This upload ends while the field is not on the page. Its result must be there when the field
  // returns, which leaves one picture uploading.
  await uploads.store(1, room(app, 2))
  await choose(app, '付款方式', '贷款')
  await expect.poll(() => uploading(app)).toBe(1)
  await form.submit()
  await uploads.store(0, room(app, 1))
  // The uploads finished in the order 3, 2, 1, but the pictures are posted in the order in which
  // they were chosen.
  const thumbs = [1, 2, 3].map((number) => expect.objectContaining({ thumb: room(app, number) }))
  expect((await form.posted(CREATE)).tujis).toEqual(thumbs)
})

test('a submission ignores the photos of a field that is hidden, even if the form already waits for them', async ({
  app,
}) => {
  const form = await openForm(app, { file: albumForLoans }, { as: 'agent' })
  const uploads = await holdUploads(app)
  await chooseFiles(app, addTile(app), await picture(app), await picture(app))
  await form.submit()
  await choose(app, '付款方式', '现金')
  // Hiding the field releases the waiting submission at once, although both uploads are still
  // held. The album is required, but that does not count while it is hidden.
  expect(await form.posted(CREATE)).toEqual({ paid: 'cash' })
  // The error of a hidden field is still shown. The refused picture is gone when the album
  // returns, so the second post has only the other one.
  await uploads.refuse(0, '图片含有违规内容')
  await app.sees('图片含有违规内容')
  await uploads.store(1, room(app, 2))
  await choose(app, '付款方式', '贷款')
  await form.submit()
  expect((await form.posted(CREATE, 2)).tujis).toMatchObject([{ thumb: room(app, 2) }])
})

test('a missing text is reported before the uploads have finished', async ({ app }) => {
  const form = await open(app, [album({ required: true }), text('title', '标题', { required: true })])
  const uploads = await holdUploads(app)
  await chooseFiles(app, addTile(app), await picture(app))
  // The upload is still held here, so the message can only come from a check that runs before the
  // waiting starts.
  await form.submit()
  await app.sees('标题不能为空！')
  await form.fill('标题', '南北通透')
  await form.submit()
  await uploads.store(0, room(app, 1))
  expect(await form.posted(CREATE)).toMatchObject({ title: '南北通透', tujis: [{ thumb: room(app, 1) }] })
})

test('the user learns that photos are missing if the form was sent while they chose them', async ({ app }) => {
  const form = await open(app, [album()])
  const uploads = await holdUploads(app)
  await chooseFiles(app, addTile(app), await picture(app))
  await form.submit()
  // The wait for the chooser has to start before the tap, or its event could be missed. The
  // chooser then stays open while the stored upload lets the form be sent.
  const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), addTile(app).tap()])
  await uploads.store(0, room(app, 1))
  expect((await form.posted(CREATE)).tujis).toHaveLength(1)
  await chooser.setFiles(await picture(app))
  await app.sees('表单已提交，刚选择的文件没有添加')
  // The late file must not start an upload, since no submission would include it any more.
  expect(await uploading(app)).toBe(0)
})

test('an expired token is renewed during an upload', async ({ app }) => {
  const form = await open(app, [album({ required: true })])
  // Here the session can be renewed, unlike in the tests with `renew: false`. Both uploads meet
  // the expired token, and neither picture may be lost.
  await app.control('expire', {})
  await chooseFiles(app, addTile(app), await picture(app), await picture(app))
  await form.submit()
  expect((await form.posted(CREATE)).tujis).toHaveLength(2)
})

test('a submission waits for the uploads, which keep the order of choice', async ({ app }) => {
  const form = await open(app, [album({ required: true })])
  const uploads = await holdUploads(app)
  await chooseFiles(app, addTile(app), await picture(app), await picture(app))
  await expect.poll(() => uploading(app)).toBe(2)
  await form.submit()
  // The later picture is stored first, so a list in the order of completion would come out
  // reversed.
  await uploads.store(1, room(app, 2))
  await expect.poll(() => uploading(app)).toBe(1)
  expect(await app.requests(CREATE)).toEqual([])
  await uploads.store(0, room(app, 1))
  expect(await form.posted(CREATE)).toMatchObject({ tujis: [{ thumb: room(app, 1) }, { thumb: room(app, 2) }] })
})

test('a failed upload calls the waiting submission off and loses nothing else', async ({ app }) => {
  // The stored picture has sort 4, so the three new ones follow with 5, 6 and 7. The second of
  // them keeps its 6 after the first has been refused.
  const form = await open(app, [text('title', '标题'), album()], { tujis: [{ thumb: room(app, 1), sort: 4 }] })
  await form.fill('标题', '南北通透')
  const uploads = await holdUploads(app)
  const photo = await picture(app)
  await chooseFiles(app, addTile(app), photo, photo, photo)
  await expect.poll(() => uploading(app)).toBe(3)
  await form.submit()
  await uploads.refuse(0, '图片含有违规内容')
  await app.sees('图片含有违规内容')
  // The submission ends with the error message, although two uploads are still running.
  await expect.poll(() => form.button.getAttribute('aria-busy')).toBe('false')
  await uploads.store(1, room(app, 2))
  // A broken connection is tried once more, so the third picture has to be dropped twice, as
  // uploads 2 and 3, before it fails.
  await uploads.drop(2)
  await uploads.drop(3)
  await app.sees('上传失败')
  // The second upload was stored after the submission had been called off, and this must not
  // revive it. The user has to submit again.
  expect(await app.requests(UPDATE)).toEqual([])

  await form.submit()
  expect(await form.posted(UPDATE)).toMatchObject({
    title: '南北通透',
    tujis: [{ thumb: room(app, 1) }, { thumb: room(app, 2), sort: 6 }],
  })
})

test('a failed replacement restores the earlier picture', async ({ app }) => {
  // The setting keeps the cropper away, so that a chosen file is uploaded directly although the
  // field has crop sizes.
  const form = await open(app, [avatar], { avatar: room(app, 1) }, { settings: { 'control.image_crop_switch': '0' } })
  const shown = () => app.screen.getByLabel('第1张图片', { exact: true }).locator('img').getAttribute('src')
  // A readable message from the server is shown as it is. A plain text body or a message with
  // internals such as a file path is replaced by 上传失败.
  for (const [fault, reason] of [
    [{ status: 502, body: 'Bad Gateway' }, '上传失败'],
    [{ status: 500, message: '图片太大' }, '图片太大'],
    [{ status: 500, message: 'file_put_contents(/www/upload/1.jpg): Permission denied' }, '上传失败'],
  ] as const) {
    // The fault meets one request only, so an automatic repetition would succeed and no reason
    // would appear. An answered error is thus not tried again, unlike a broken connection.
    await app.fault({ path: UPLOAD, ...fault, times: 1 })
    await chooseFiles(app, addTile(app), await picture(app))
    await app.sees(reason)
    expect(await shown()).toContain(room(app, 1))
  }

  // If the second of two parallel uploads fails, the first one is kept.
  const uploads = await holdUploads(app)
  await chooseFiles(app, addTile(app), await picture(app))
  await chooseFiles(app, addTile(app), await picture(app))
  await uploads.refuse(1, '空间已满')
  await uploads.store(0, room(app, 2))
  await expect.poll(shown).toContain(room(app, 2))
  await form.submit()
  expect((await form.posted(UPDATE)).avatar).toBe(room(app, 2))
})

test('adding pictures requires a login, and is limited in number', async ({ app }) => {
  // The explicit undefined replaces the default agent in open, so the page is used by a visitor.
  await open(app, [album()], undefined, { as: undefined })
  await addTile(app).tap()
  await app.sees('上传图片必须登录，是否跳转登录？')

  const rooms = (count: number) => ({ tujis: Array.from({ length: count }, (_, at) => ({ thumb: room(app, at) })) })
  const limited = album({ set_data_system: 'default.tujis_num', limit: 3 })
  // The setting of 20 wins over the field's own limit of 3. With 15 pictures present, 20 - 15 = 5
  // are offered; with 2 present, 18 would fit, but one choice is capped at 9.
  for (const [present, offered] of [
    [15, 5],
    [2, 9],
  ] as const) {
    await open(app, [limited], rooms(present), { settings: { 'default.tujis_num': '20' } })
    await chooseFiles(app, addTile(app))
    expect(await app.phoneCalls('media', 'chooseImages')).toEqual([[offered]])
  }

  await open(app, [album({ limit: 2 }), image('thumb', '缩略图')], { ...rooms(2), thumb: room(app, 9) })
  await addTile(app).tap()
  await app.sees('已达到最大上传限制')
  // A single picture has a menu without the item for a description. The tile for adding is back
  // once the picture has been deleted.
  const single = app.screen.getByRole('group', { name: '缩略图' })
  await single.getByLabel('第1张图片', { exact: true }).tap()
  await app.sees('全屏预览大图')
  expect(await app.text('修改说明').count()).toBe(0)
  await app.tap('删除')
  await app.answer('确定')
  await single.getByText('相册/拍照').waitFor()
})

test("pictures from a community's gallery can be added up to the album's limit", async ({ app }) => {
  const fields = [hidden('community_id', '小区'), album({ community_img: true, limit: 2 })]
  // The gallery belongs to a community, so its button is missing as long as community_id is empty.
  await open(app, fields)
  expect(await app.text('小区图库').count()).toBe(0)

  const form = await open(app, fields, { community_id: 1 })
  const rows = (from: number, count: number) =>
    Array.from({ length: count }, (_, at) => ({ image_url: room(app, from + at) }))
  // The first page is full with 50 rows, so scrolling to its end has to fetch the second one,
  // which holds pictures 51 to 60.
  await answerWith(app, 'community/photo/list', rows(1, 50), { query: { page: 1 } })
  await answerWith(app, 'community/photo/list', rows(51, 10), { query: { page: 2 } })
  await app.tap('小区图库')
  await app.screen.getByLabel('图库50').scrollIntoViewIfNeeded()
  await app.tap('图库51')
  expect((await app.requests('community/photo/list'))[1]!.query).toEqual({ p: '50', page: '2', community_id: '1' })
  await app.tap('户型')
  await app.tap('户型1')
  // Picture 51 and the first plan already fill the album's limit of 2, because both tabs count
  // together. This third choice is refused.
  await app.tap('户型2')
  await app.sees('已达到最大数量限制限制')
  await app.fault({ path: 'community/photo/list', message: '稍后再试', times: 1 })
  await app.tap('图库')
  await app.sees('稍后再试')
  // The list is now empty, but the pictures chosen from it before stay chosen and are posted
  // below.
  await answerWith(app, 'community/photo/list', [])
  await app.tap('刷新')
  await app.sees('暂无数据')
  await app.tap('关闭')

  await form.submit()
  expect((await form.posted(UPDATE)).tujis).toEqual([
    { thumb: room(app, 51), desc: '', sort: 1 },
    { thumb: expect.stringContaining('/plan/'), desc: '', sort: 2 },
  ])
  // Gallery pictures are posted by their existing address, so nothing has to be uploaded.
  expect(await app.requests(UPLOAD)).toEqual([])
})

test('a built-in picture is uploaded like any other', async ({ app }) => {
  const form = await open(app, [image('icon', '图标', { options: [{ thumb: 'vip.png' }] })])
  await app.tap('内置图片')
  await app.tap('内置图片1')
  await form.submit()
  // The option names a mere file, vip.png, but the form posts the address that the upload
  // returned.
  expect((await form.posted(CREATE)).icon).toMatch(/\/uploads\/.*\.png$/)
  expect(await form.posted(UPLOAD)).toMatchObject({ imgIndex: '1' })
})

test.describe('the cropper', () => {
  // The stage is matched only when it is no longer busy, so waiting for it also waits for the
  // picture.
  const stage = (app: App) => app.screen.locator('[aria-label=待裁剪的图片][aria-busy=false]')

  async function startCropping(app: App, options?: OpenOptions) {
    const form = await open(app, [avatar], undefined, options)
    await chooseFiles(app, addTile(app), await picture(app, 'me.png', 320, 320))
    await stage(app).waitFor()
    await app.still()
    return form
  }

  /** Crops and submits. Resolves to the stored picture's size and the colours near its corners, in reading order. */
  async function cropped(app: App, form: Awaited<ReturnType<typeof open>>) {
    // The picture is uploaded after this click. The delete button appears with the finished tile,
    // so the form is submitted with the cropped picture in place.
    await app.screen.getByRole('button', { name: '完成' }).click()
    await app.screen.getByLabel('删除第1张图片').waitFor()
    await form.submit()
    return app.page.evaluate(
      async (src) => {
        const bitmap = await createImageBitmap(await (await fetch(src)).blob())
        const { width, height } = bitmap
        const context = new OffscreenCanvas(width, height).getContext('2d')!
        context.drawImage(bitmap, 0, 0)
        // x and y are fractions of the size, so 0.1 and 0.9 lie just inside the edges. Anything
        // neither clearly red nor clearly blue is called black, which includes the parts of the
        // box that the picture does not cover.
        const colorAt = (x: number, y: number) => {
          const [red = 0, , blue = 0] = context.getImageData(x * width, y * height, 1, 1).data
          return red > 200 ? 'red' : blue > 200 ? 'blue' : 'black'
        }
        return `${width}×${height} ${[0.1, 0.9].flatMap((y) => [0.1, 0.9].map((x) => colorAt(x, y))).join(' ')}`
      },
      String((await form.posted(CREATE)).avatar),
    )
  }

  test("exports the dragged part of the picture at twice the box's size", async ({ app }) => {
    const form = await startCropping(app)
    // The uncropped picture is red on the left and blue on the right. Moving it 150 pixels to the
    // right, half the width of the box, bares the left corners and brings the red half under the
    // right ones.
    await app.swipe([100, 400], [250, 400])
    expect(await cropped(app, form)).toBe('600×400 black red black red')
    // The upload carries the size of the box, 300 by 200, although the exported picture has 600 by
    // 400 pixels. Numbers arrive as strings.
    const parts = { imgIndex: '1', is_reduce: '1', width: '300', height: '200', add_watermark: '0', keep_origin: '1' }
    expect(await form.posted(UPLOAD)).toMatchObject(parts)
  })

  test('turns by its button and drags by mouse', async ({ app }) => {
    const form = await startCropping(app, { mouse: true })
    // A quarter turn clockwise puts red on top. The drag by 150 pixels then moves it down, which
    // leaves the upper corners bare and the lower ones red.
    await app.tap('旋转')
    await app.page.mouse.move(180, 300)
    await app.page.mouse.down()
    await app.page.mouse.move(180, 450, { steps: 4 })
    await app.page.mouse.up()
    expect(await cropped(app, form)).toBe('600×400 black black red red')
  })

  test('zooms and rotates with two fingers', async ({ app }) => {
    const form = await startCropping(app)
    // Drag the picture partly out of the box, so that only an enlarged one fills it again.
    await app.swipe([100, 400], [170, 400])
    for (let step = 0; step <= 10; step++) {
      // Each finger moves from 20 to 120 pixels away from the centre, which enlarges the picture
      // six times, while the angle grows from 0 to a quarter turn. At step 5, the fingers are 70
      // pixels from the centre at 45 degrees.
      const [reach, angle] = [20 + step * 10, (Math.PI / 20) * step]
      const touchPoints = [-1, 1].map((side, id) => ({
        id,
        x: 187 + side * reach * Math.cos(angle),
        y: 400 + side * reach * Math.sin(angle),
      }))
      await app.devTools.send('Input.dispatchTouchEvent', { type: step ? 'touchMove' : 'touchStart', touchPoints })
    }
    await app.devTools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
    // Four coloured corners prove the enlargement, and red above blue proves the clockwise turn.
    expect(await cropped(app, form)).toBe('600×400 red red blue blue')
  })

  test('uploads nothing if cancelled or if the file is no picture, and starts anew with the next file', async ({
    app,
  }) => {
    const form = await startCropping(app)
    // This turn must not carry over: the last picture of the test comes out with red on the left,
    // as if nothing had been turned.
    await app.tap('旋转')
    await app.tap('取消')
    await chooseFiles(app, addTile(app), { name: 'broken.png', mimeType: 'image/png', buffer: Buffer.from('nothing') })
    await app.sees('请选择正确图片')
    expect(await app.requests(UPLOAD)).toEqual([])

    // The picture is much larger than the box. Both colours in the result show that it was scaled
    // down to fit, and not cut out at its full size.
    await chooseFiles(app, addTile(app), await picture(app, 'large.png', 2000, 2000))
    await stage(app).waitFor()
    expect(await cropped(app, form)).toBe('600×400 red blue red blue')
  })
})
