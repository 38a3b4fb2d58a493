/** Templates, and applications for a community's data. */
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { chooseFiles, holdUploads, picture, slowDownReading } from '../../support/media'
import { button, field, lastQuery, logInByCode, posted } from '../../support/steps'
import { card, operate, send } from './steps'

/**
 * Covers the whole page. In the form for a photo set, an article is one photo, so their count is
 * the number of photos in the set.
 */
const entries = (app: App) => app.screen.getByRole('article')

/**
 * Works for refusals and for success: the caller names the text that must appear after the tap.
 */
async function submit(app: App, message: string) {
  await app.tap('提交申请')
  await app.sees(message)
}

/**
 * The result is looked up inside the dialog and by its exact text, so neither the page behind it
 * nor a longer name can match.
 */
async function search(app: App, keyword: string, found: string) {
  await button(app, /^小区/).tap()
  await app.screen.getByRole('searchbox').fill(keyword)
  await app.screen.getByRole('dialog').getByText(found, { exact: true }).tap()
}

test('templates are approved, added and deleted, and a full category is not offered', async ({ app }) => {
  await app.open('/main/template/list', { as: 'agent' })
  await app.sees('周边配套(0/0)')
  await app.tap('核心卖点(3/3)')
  // `toEqual` compares the whole query, so an additional or missing parameter fails here too.
  await lastQuery(app, 'admin/house-template/list').toEqual({ template_type: 'hxmd', type: '0', page: '1' })
  // The fault applies to one request. The loop below therefore repeats the same steps twice: the
  // first approval is refused with this message, the second goes through.
  await app.fault({ path: 'admin/house-template/check', times: 1, message: '模板含有敏感词' })
  for (const message of ['模板含有敏感词', '设置成功']) {
    await operate(app, '低总价小户型', '操作', '审核')
    await app.answer('确定')
    await app.sees(message)
  }
  await card(app, '低总价小户型').getByText('已审核').waitFor()

  await app.tap('新增模板')
  await field(app, '模板分类').tap()
  await app.sees('业主心态')
  // The category at 3/3 is full, and the one at 0/0 has no room either, so neither may be on
  // offer.
  expect(await app.screen.getByRole('dialog').textContent()).not.toMatch(/核心卖点|周边配套/)
  await app.tap('确定')
  await send(app, { 标题: '满五唯一', 模板内容: '税费低。' })
  await app.at('mainTemplateList')
  await operate(app, '满五唯一 模板标题', '操作', '删除')
  // Read while the question is still open: the count is 3/3 until the deletion is confirmed, and
  // 2/3 afterwards.
  await app.sees('房源描述(3/3)')
  await app.answer('确定')
  await app.sees('删除成功！')
  await app.sees('房源描述(2/3)')
})

test('a photo set cannot be submitted before its uploads have finished', async ({ app }) => {
  await app.open('/main/xiaoqu', { as: 'agent' })
  await app.tap('新增添加申请')
  await app.tap('添加申请图库')
  // The messages appear in the order of the checks: first the community, then missing pictures,
  // then unfinished uploads, and at last the categories.
  await submit(app, '请选择小区')
  await search(app, '滨江', '滨江花园')
  await submit(app, '请先上传图片')

  // Must be in place before files are chosen, or the uploads could finish before the test submits.
  const uploads = await holdUploads(app)
  await slowDownReading(app)
  const photo = await picture(app)
  const text = { name: 'a.txt', mimeType: 'text/plain', buffer: Buffer.from('a') }
  // Two text files surround two photos. Both texts are named in one message, and the photos still
  // become uploads 0 and 1.
  await chooseFiles(app, button(app, '相册/拍照'), text, photo, photo, { ...text, name: 'b.txt' })
  await app.sees('a.txt、b.txt：只允许上传图片类型文件')
  await app.answer('确定')
  await submit(app, '图片上传中，请稍后')
  // The second upload is answered first, and the first one then fails, so the results arrive in
  // the reverse order of the choice.
  await uploads.store(1, '/pictures/room/7.svg')
  await uploads.garble(0)
  await app.sees('上传失败')
  await expect.poll(() => entries(app).count()).toBe(1)

  await submit(app, '图片请设置分类')
  await app.tap('分类')
  await app.tap('确定')
  await entries(app).getByLabel('标题').fill('南门')
  // Leaving with unsent changes raises a question. The answer 取消 stays on the form, so the
  // submission that follows still has the photo and its title.
  await app.tap('返回')
  await app.answer('取消')
  await submit(app, '提交成功')
  await app.at('mainXiaoqu')
  // The remaining photo was chosen second but has `sort` 0, because the failed one takes no place.
  // `toMatchObject` also compares the length of `data`, so exactly one photo was sent.
  expect(await posted(app, 'admin/apply/create')).toMatchObject({
    community_id: 1,
    object_type: 'photos',
    data: [{ image_url: `${app.url}/pictures/room/7.svg`, title: '南门', sort: 0, checked: 0 }],
  })
  await app.tap('[点击查看]')
  await app.sees('类型：效果图')
})

test('if the session ends, the photos of a set are uploaded after the user has logged in again', async ({ app }) => {
  await app.open('/main/xiaoqu/photosshow', { as: 'agent' })
  // The session ends after the page has opened and before files are chosen, so the uploads are
  // what runs into it.
  await app.control('expire', { renew: false })
  await chooseFiles(app, button(app, '相册/拍照'), await picture(app), await picture(app))
  await logInByCode(app, '13800000011')
  await app.at('mainXiaoquPhotosshow')
  // Both photos must arrive without being chosen again. Polling is needed because the uploads go
  // on after the page is shown.
  await expect.poll(() => entries(app).locator('img[src*="/uploads/"]').count()).toBe(2)
})

test('a pending application can be edited or withdrawn, and a refused change shows the reason in a dialog', async ({
  app,
}) => {
  await app.open('/main/xiaoqu', { as: 'agent' })
  await operate(app, '图库', '修改')
  await app.tap('移除图片')
  await app.fault({ path: 'admin/apply/update', times: 1, message: '审核中' })
  await submit(app, '确定失败，原因：审核中')
  await app.answer('确定')
  await submit(app, '提交成功')
  // The 2 asks for the second request, as the first was refused. One entry is left in `data`, so
  // the removal survived the refusal.
  expect(await posted(app, 'admin/apply/update', 2)).toMatchObject({ id: '5', data: [{ title: '样板间厨房' }] })

  await app.at('mainXiaoqu')
  await operate(app, '江湾雅苑', '删除')
  await app.sees('确定删除 ID 为 6 的数据？')
  await app.answer('确定')
  await app.misses('江湾雅苑')

  // The app no longer has the record with this id, so the form must not open with other data.
  await app.open('/main/xiaoqu/photosshow?id=5', { as: 'agent' })
  await app.sees('数据已过期，请返回列表重新打开')
})

test('photos that were added to a set on another phone are not overwritten without a question', async ({ app }) => {
  const path = 'admin/apply/update'
  await app.open('/main/xiaoqu', { as: 'agent' })
  await operate(app, '图库', '修改')
  await app.at('mainXiaoquPhotosshow')
  const photo = { image_url: '/pictures/room/7.svg', title: '阳台', type: '1' }
  // Sent past the open form, so the portal's record changes while the page still holds the old
  // photos.
  await app.post(path, { id: 5, object_type: 'photos', data: [photo] }, 'agent')
  await entries(app).first().getByLabel('标题').fill('南卧')
  await submit(app, '这条数据的图片已有变动，提交会覆盖这些变动，是否继续？')
  await app.answer('取消')
  // The one request is the direct post above: 取消 sent nothing.
  expect(await app.requests(path)).toHaveLength(1)

  await app.tap('提交申请')
  // The portal's answer is lost, so the app cannot know the outcome and has to say that the
  // submission may have succeeded.
  await app.loseAnswer(path)
  await app.answer('确定')
  await app.sees(/可能已经提交成功/)
  await app.answer('确定')
  await submit(app, '提交成功')
  // Third request, after the direct post and the one without an answer. 阳台 is missing, because the
  // user agreed to overwrite it.
  expect(await posted(app, path, 3)).toMatchObject({ data: [{ title: '南卧' }, { title: '样板间厨房' }] })
})

test('a photo set that was withdrawn on another phone cannot be submitted', async ({ app }) => {
  await app.open('/main/xiaoqu', { as: 'agent' })
  await operate(app, '图库', '修改')
  await app.at('mainXiaoquPhotosshow')
  // The set disappears while its form is open. The user may confirm the question, but the portal's
  // refusal must then be shown.
  await app.post('admin/apply/delete', { id: 5 }, 'agent')
  await submit(app, '这条数据可能已有变动，提交会覆盖这些变动，是否继续？')
  await app.answer('确定')
  await app.sees(/^确定失败，原因：/)
})

test('a community that is not found can be applied for', async ({ app }) => {
  await app.open('/main/xiaoqu/photosshow', { as: 'agent' })
  await search(app, '云上人家', '没找到？去申请添加该小区')
  await app.at('mainXiaoquShow')
  // Nothing is filled in here: the title checked below is the keyword of the search, carried over
  // to the form.
  await send(app)
  await app.at('mainXiaoquPhotosshow')
  expect(await posted(app, 'admin/apply/create')).toMatchObject({ title: '云上人家', object_type: 'communities' })
})
