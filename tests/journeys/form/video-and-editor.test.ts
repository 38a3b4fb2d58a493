/*
 * Drives forms with a video field or a rich text editor and compares the values they post with
 * exact strings or patterns. A form opened without a record posts to CREATE, one opened with a
 * record to UPDATE. Several tests take hold of the uploads and end them one by one by index, which
 * fixes whether an upload finishes before or after the submission. The rule behind these tests is
 * that a submission waits for pending uploads, continues when the user cancels them and is given
 * up when one fails.
 */
import type { Locator } from '@playwright/test'
import { ueditor, video } from '../../../src/forms/shared/fields'
import { answerWith, CREATE, fileOf, inputs, openForm, press, success, UPDATE } from '../../support/form'
import { expect, benchTest as test } from '../../support/journey'
import { chooseFiles, expectNoPlace, holdUploads, photoWithPlace, picture, slowDownReading } from '../../support/media'

/** Pastes markup into a text box. */
const paste = (into: Locator, markup: string) =>
  into.evaluate((textbox, html) => {
    // The callback runs in the browser, so the markup has to come in as an argument and the
    // clipboard data is built there. The system clipboard is not involved.
    const clipboardData = new DataTransfer()
    clipboardData.setData('text/html', html)
    textbox.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }))
  }, markup)

test('a video and a picture in the text that the phone is still reading are posted', async ({ app }) => {
  const form = await openForm(
    app,
    { file: fileOf(video('video', '视频'), ueditor('content', '描述')) },
    { as: 'agent' },
  )
  await slowDownReading(app)
  await chooseFiles(app, app.text('选择视频'), { name: 'a.mp4', mimeType: 'video/mp4', buffer: Buffer.alloc(2000) })
  await chooseFiles(app, app.screen.getByLabel('插入图片'), await picture(app))
  await form.submit()
  // The form is submitted right after both choices, so these values exist only if the submission
  // waited for the reading and the uploads. The patterns demand http addresses, and a local
  // "blob:" or "data:" address would not match.
  expect(await form.posted(CREATE)).toEqual({
    video: expect.stringMatching(/^http.*\.mp4$/),
    content: expect.stringMatching(/^<p><img src="http.*\.png"><\/p>$/),
  })
})

/**
 * Both fields are named "media", so one record and the same assertions serve both runs.
 */
const fields = [
  { name: 'a video', field: video('media', '视频'), opener: '选择视频' },
  { name: 'a picture in the text', field: ueditor('media', '描述'), opener: '插入图片' },
]
for (const { name, field, opener } of fields)
  test(`the upload of ${name} stops when the user cancels it or closes the form`, async ({ app }) => {
    const record = { id: 7, media: 'https://example.com/old.mp4' }
    const form = await openForm(app, { file: fileOf(field), record }, { as: 'agent' })
    await holdUploads(app)
    // Only the name and the type change for the video; its bytes are still those of the picture.
    // For the editor the condition is false, and spreading false adds nothing.
    const file = { ...(await picture(app)), ...(opener === '选择视频' && { name: 'a.mp4', mimeType: 'video/mp4' }) }
    const choose = () => chooseFiles(app, app.named(opener), file)
    await choose()
    // The submission starts while the upload is held and waits for it. Cancelling the upload lets
    // it continue with the value that the record had before.
    await form.submit()
    await form.press('取消上传')
    expect((await form.posted(UPDATE)).media).toBe(record.media)
    await app.misses('上传中...')

    // Playwright reports only requests that start after this call, so the wait is set up before
    // the file is chosen.
    const sent = app.page.waitForRequest('**/upload/*')
    await choose()
    const stopped = app.page.waitForEvent('requestfailed')
    // The upload must be under way before the user leaves. Otherwise there might be no request to
    // abort, and "requestfailed" would not come.
    await sent
    await app.tap('返回')
    await app.sees('填写的内容还没有提交，确定离开吗？')
    await app.answer('确定')
    expect((await stopped).url()).toContain('/upload/')
  })

test.describe('the video field', () => {
  const file = fileOf(video('video', '视频', { required: true, rules: ['isUrl'] }))
  const clip = { name: 'tour.mp4', mimeType: 'video/mp4', buffer: Buffer.alloc(2000) }

  for (const { by, mouse } of inputs)
    test(`is refused, uploaded, sent and edited (by ${by})`, async ({ app }) => {
      let form = await openForm(app, { file }, { as: 'agent', mouse })
      await form.submit()
      await app.sees('视频不能为空！')
      await chooseFiles(app, app.text('选择视频'), { ...clip, name: 'tour.avi', mimeType: 'video/x-msvideo' })
      await app.sees('只允许上传mp4,mov,webm格式视频')
      await app.answer('确定')
      await chooseFiles(app, app.text('选择视频'), clip)
      await app.sees('上传成功')
      await form.submit()
      // The address that the server gave to the clip becomes the record of the second form, so the
      // edit starts from a value that was really stored.
      const stored = String((await form.posted(CREATE)).video)
      expect(stored).toMatch(/^http.*\.mp4$/)

      form = await openForm(app, { file, record: { id: 7, video: stored } }, { as: 'agent', mouse })
      expect(await form.field('视频').inputValue()).toBe(stored)
      await form.field('视频').fill('https://example.com/a.mp4')
      await form.submit()
      expect((await form.posted(UPDATE)).video).toBe('https://example.com/a.mp4')
      // The test offers three values: the avi file, the mp4 file and a typed address. Only the mp4
      // file may cause an upload, and the count covers both forms.
      expect(await app.requests('upload/video')).toHaveLength(1)
    })

  test('needs a login, keeps its value after a failed upload, and delays the submission', async ({ app }) => {
    await openForm(app, { file })
    await app.tap('选择视频')
    await app.sees('上传视频必须登录，是否跳转登录？')

    const form = await openForm(app, { file, record: { id: 7, video: 'https://example.com/old.mp4' } }, { as: 'agent' })
    const uploads = await holdUploads(app)
    // The user cancels the choice, which needs no message.
    await chooseFiles(app, app.text('选择视频'))
    // A missing message proves nothing while the page is still busy, so the page comes to rest
    // before the alerts are counted.
    await app.settled()
    expect(await app.page.getByRole('alert').count()).toBe(0)
    await chooseFiles(app, app.text('选择视频'), clip)
    // The empty choice started no upload, so the refused clip has index 0 and the next attempt
    // index 1.
    await uploads.refuse(0, '空间已满')
    await app.sees('空间已满')
    expect(await form.field('视频').inputValue()).toBe('https://example.com/old.mp4')

    await chooseFiles(app, app.text('选择视频'), clip)
    await app.sees('上传中...')
    // The field still holds old.mp4 at this moment. Posting new.mp4 therefore shows that the
    // submission waited for upload 1.
    await form.submit()
    await uploads.store(1, 'https://example.com/new.mp4')
    expect((await form.posted(UPDATE)).video).toBe('https://example.com/new.mp4')
  })
})

test.describe('the editor', () => {
  // Without "as const" the type would widen to string and no longer be the literal 'user'.
  const buttons = [{ title: '使用模板', type: 'user' as const, key: 'content' }]
  const file = fileOf(ueditor('content', '描述', { required: true, buttons }))

  for (const { by, mouse } of inputs)
    test(`is refused, formatted, sent and edited (by ${by})`, async ({ app }) => {
      const use = (tool: string) => press(app.screen.getByRole('button', { name: tool }))
      let form = await openForm(app, { file }, { as: 'agent', mouse })
      await app.sees('请输入描述')
      // Text is typed and cleared first, so the check for an empty value meets an editor that was
      // used, not one that was never touched.
      await form.field('描述').pressSequentially('草稿')
      await use('清空')
      await app.sees('确定清空编辑框内容吗？')
      await app.answer('确定')
      await form.submit()
      await app.sees('描述不能为空！')

      await form.field('描述').pressSequentially('南北通透')
      // The buttons below format the selection, so it has to outlast each press. The key is Meta
      // on macOS and Control elsewhere.
      await app.page.keyboard.press('ControlOrMeta+a')
      await use('加粗')
      await use('文字颜色')
      await use('红色(#DD2222)')
      await use('居中对齐')
      await form.submit()
      const content = String((await form.posted(CREATE)).content)
      // The notation of the color is left open here, because the reopened form checks the color
      // that the browser computes.
      expect(content).toMatch(/^<p style="text-align: center;"><span style="color: [^"]+"><strong>南北通透<\/strong>/)

      form = await openForm(app, { file, record: { id: 7, content } }, { as: 'agent', mouse })
      const color = await app.text('南北通透').evaluate((words) => getComputedStyle(words).color)
      // The button's #DD2222 in decimal: DD is 13 * 16 + 13 = 221, and 22 is 2 * 16 + 2 = 34.
      expect(color).toBe('rgb(221, 34, 34)')
      // Undo must remove the line, which the count of 0 shows, and redo must bring it back, which
      // the posted markup shows.
      await use('分割线')
      await use('撤销')
      expect(await form.field('描述').locator('hr').count()).toBe(0)
      await use('重做')
      await form.submit()
      expect((await form.posted(UPDATE)).content).toMatch(/<hr>.*南北通透/)
    })

  test('inserts pictures in the order in which their uploads finish, and delays the submission', async ({ app }) => {
    const form = await openForm(app, { file }, { as: 'agent' })
    const uploads = await holdUploads(app)
    const photo = await picture(app)
    await chooseFiles(app, app.screen.getByLabel('插入图片'), { ...photo, name: 'lost.png' }, photo, photo)
    // Uploads are numbered as they start: lost.png is 0, the two photos are 1 and 2, and the
    // second attempt for lost.png is 3. Both attempts are dropped before the message is expected.
    await uploads.drop(0)
    await uploads.drop(3)
    await app.sees('lost.png上传失败')
    await uploads.store(2, `${app.url}/pictures/room/2.svg`)
    // Picture 2 has to be in the text before the form is submitted, so that the submission waits
    // for upload 1 alone. The posted order is then 2, 1, although photo 1 was chosen first.
    await form.field('描述').locator('img[src]').waitFor()
    await form.submit()
    await uploads.store(1, `${app.url}/pictures/room/1.svg`)
    expect((await form.posted(CREATE)).content).toBe(
      `<p><img src="${app.url}/pictures/room/2.svg"><img src="${app.url}/pictures/room/1.svg"></p>`,
    )
  })

  test('uploads a photo in pasted text without the place where it was taken', async ({ app }) => {
    const form = await openForm(app, { file }, { as: 'agent' })
    const data = (await photoWithPlace()).buffer.toString('base64')
    await paste(form.field('描述'), `<p>客厅<img src="data:image/jpeg;base64,${data}"></p>`)
    await form.submit()
    const content = String((await form.posted(CREATE)).content)
    expect(content).toMatch(/^<p>客厅<img src="http[^"]+"><\/p>$/)
    // The match above ensures that exec finds an address. The check then concerns the stored
    // picture, not the pasted one.
    await expectNoPlace(/http[^"]+/.exec(content)![0])
  })

  test('uploads a pasted photo whose address begins with "blob:", as on iPhones', async ({ app }) => {
    const form = await openForm(app, { file }, { as: 'agent' })
    const data = (await photoWithPlace()).buffer.toString('base64')
    // A "blob:" address is valid only in the document that created it, so it is made in the app's
    // page after the form is open. The photo travels as base64 because a Buffer does not pass into
    // the page as such.
    const address = await app.page.evaluate(async (base64) => {
      const photo = await (await fetch(`data:image/jpeg;base64,${base64}`)).blob()
      return URL.createObjectURL(photo)
    }, data)
    await paste(form.field('描述'), `<p>客厅<img src="${address}"></p>`)
    await form.submit()
    const content = String((await form.posted(CREATE)).content)
    expect(content).toMatch(/^<p>客厅<img src="http[^"]+"><\/p>$/)
    await expectNoPlace(/http[^"]+/.exec(content)![0])
  })

  test('reports a damaged picture in pasted text', async ({ app }) => {
    const form = await openForm(app, { file }, { as: 'agent' })
    // A question mark is not a base64 character, so the address cannot be decoded into a picture.
    await paste(form.field('描述'), '<p>客厅<img src="data:image/jpeg;base64,?"></p>')
    await app.sees('图片无法读取')
  })

  test('shows the failure and cancels the waiting submission if an upload gets an invalid response', async ({
    app,
  }) => {
    const form = await openForm(app, { file, record: { id: 7, content: '<p>旧的</p>' } }, { as: 'agent' })
    const uploads = await holdUploads(app)
    await chooseFiles(app, app.screen.getByLabel('插入图片'), await picture(app))
    await form.submit()
    await uploads.garble(0)
    await app.sees('photo.png上传失败')
    // The button stops being busy when the waiting submission ends. Only after that does an empty
    // list of requests prove that nothing was posted.
    await expect.poll(() => form.button.getAttribute('aria-busy')).toBe('false')
    expect(await app.requests(UPDATE)).toEqual([])
  })

  test('cancels the submission if a picture is selected and refused while the text is validated', async ({ app }) => {
    const taken = { sql: { url: 'made-up/taken', query: {}, message: '已有相同的描述' } }
    const form = await openForm(app, { file: fileOf(ueditor('content', '描述', { rules: [taken] })) }, { as: 'agent' })
    // Holding the request of the rule keeps the validation running until release is called, which
    // leaves time to choose a picture in between.
    const release = await app.hold({ path: 'made-up/taken', body: success([]) })
    const uploads = await holdUploads(app)
    await form.submit()
    await chooseFiles(app, app.screen.getByLabel('插入图片'), await picture(app))
    // The upload is already over when the validation ends, so nothing is left to wait for at that
    // point. The submission must still be cancelled because of the earlier refusal.
    await uploads.refuse(0, '空间已满')
    await app.sees('空间已满')
    await release()
    await expect.poll(() => form.button.getAttribute('aria-busy')).toBe('false')
    expect(await app.requests(CREATE)).toEqual([])
  })

  test('keeps markup that it cannot edit, until the user deletes it', async ({ app }) => {
    const table = '<table class="prices"><tbody><tr><td colspan="2">首付三成</td></tr></tbody></table>'
    // The handler has to be posted unchanged like the rest of the markup, yet it must not run
    // while the editor shows the text. The last line of the test checks that.
    const film = '<video controls="" poster="/a.png" onloadstart="window.trapped = true" src="/a.mp4"></video>'
    const words = '<p style="text-indent: 2em;"><span style="font-size: 18px;">面积</span>89m<sup>2</sup></p>'
    const content = `${words}${table}<p>实拍${film}</p><p>欢迎</p>`
    const form = await openForm(app, { file, record: { id: 7, content } }, { as: 'agent' })
    // The word is not part of the content, whose table says "首付三成". It is the label that the
    // editor shows for the table.
    await app.sees('表格')
    await form.press('欢迎')
    await app.page.keyboard.press('End')
    await app.page.keyboard.insertText('看房')
    await form.submit()
    // The whole string is compared, so an attribute that was lost, added or moved to another place
    // would fail the test.
    expect((await form.posted(UPDATE)).content).toBe(content.replace('欢迎', '欢迎看房'))

    await app.misses('提交成功')
    await form.press('表格')
    // ProseMirror puts this class on a selected node. Backspace before that would not delete the
    // table as a whole.
    await form.field('描述').locator('.ProseMirror-selectednode').waitFor()
    await app.page.keyboard.press('Backspace')
    await form.submit()
    // The first submission already posted an update, so this one asks for the second.
    expect((await form.posted(UPDATE, 2)).content).toBe(`${words}<p>实拍${film}</p><p>欢迎看房</p>`)
    expect(await app.page.evaluate(() => 'trapped' in window)).toBe(false)
  })

  test('runs no scripts from a record or a template, and a template replaces the text', async ({ app }) => {
    // Two ways to run a script: the error handler of a picture that cannot load, and a script
    // element. The picture may stay without its handler, and the script element must vanish.
    const trap = '<img src="/nowhere.png" onerror="window.trapped = true"><script>window.trapped = true</script>'
    await answerWith(app, 'admin/house-template/list', [{ title: '学区', content: `<p>对口名校</p>${trap}` }])
    const form = await openForm(app, { file, record: { id: 7, content: `<p>旧的</p>${trap}` } }, { as: 'agent' })
    await app.sees('旧的')
    await app.tap('使用模板')
    // The button that opened the dialog has the same text, so the search is limited to the dialog.
    await app.screen.getByRole('dialog').getByText('使用模板').click()
    await app.answer('确定')
    await app.misses('旧的')
    await form.submit()
    expect((await form.posted(UPDATE)).content).toBe('<p>对口名校</p><img src="/nowhere.png">')
    expect(await app.page.evaluate(() => 'trapped' in window)).toBe(false)
  })
})
