import { expect, test } from 'vitest'
import { front, hold, logIn, nextAnswer, openRoute, phone, says, stack } from './phone'

test('a report goes out complete, with the pictures that were stored', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, 'pages/common/modal/operate?articleId=33002&articleType=CIRCLE')
  await front(page).getByRole('button', { name: '举报' }).click()
  const submit = front(page).getByText('提交')
  await submit.click()
  await says(page, '请选择要举报的类型')
  await front(page).getByText('其他问题').click()
  await submit.click()
  await says(page, '请填写描述')
  await front(page).locator('textarea').fill('标题 & 正文 <b>')

  await nextAnswer(page, 'common/imageUpload', { code: 402, message: '图片格式不支持' })
  const answer = await hold(page, 'common/imageUpload')
  await front(page).getByText('上传图片').click()
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    front(page).getByText('从相册选择').click(),
  ])
  await chooser.setFiles(['server/media/avatar-01.jpg', 'server/media/avatar-02.jpg'])
  await submit.click()
  await says(page, '还有图片正在上传...')
  answer()
  await front(page).getByText('上传失败').waitFor()
  await front(page).getByText('上传中').waitFor({ state: 'detached' })

  const [request] = await Promise.all([page.waitForRequest(/submitReport/), submit.click()])
  expect(request.postDataJSON()).toEqual({
    name: '其他问题',
    text: '标题 & 正文 <b>',
    imageList: [expect.stringMatching(/^\/media\//)],
    articleId: '33002',
    articleType: 'CIRCLE',
  })
  await expect.poll(() => stack(page)).toEqual(['pages/common/modal/operate'])
})
