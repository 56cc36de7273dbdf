/*
 * Follows one complaint from the member's phone to the store and back. The manager finds it by
 * phone number, replies with a picture, corrects the reply and marks the complaint as handled, and
 * the member's notifications then show the corrected text. The wording in `COMPLAINT` is what
 * finds it again in the store's list.
 */
import { avatarPicture, pictureFile } from '../../../backend/core/pictures.ts';
import { pickFiles } from '../../testing/media.ts';
import {
  answerAlert,
  button,
  expect,
  PEOPLE,
  radio,
  STORE,
  test,
  text,
  textbox,
} from '../../testing/test.ts';
import { fact, phoneOf } from '../finance/steps.ts';

const COMPLAINT = '三号场的长椅松了，坐上去会晃';

test("a member's complaint is answered once, corrected and closed", async ({
  page,
  browser,
  backend,
  signIn,
}) => {
  const phone = await phoneOf(browser, backend, PEOPLE.regular);
  await phone.goto(`/venue/${STORE.chaoyang}`);
  await button(phone, '投诉建议').click();
  await phone.getByRole('textbox', { name: '具体内容' }).fill(COMPLAINT);
  await button(phone, '提交').click();
  await answerAlert(phone, '感谢你的反馈', '好的');

  await signIn(PEOPLE.manager);
  await page.goto('/work/store/complaints');
  await page.getByPlaceholder('姓名或手机号码查询会员').fill(PEOPLE.regular.phone);
  await button(page, '搜索').click();
  await text(page, COMPLAINT).click();
  await button(page, '添加回复').click();
  // Confirmed while empty, which must leave nothing behind: the count of 1 below covers this press
  // too.
  await button(page, '确定').click();
  await answerAlert(page, '请填写回复内容');
  await textbox(page, '回复内容').fill('今天下午就修');
  await pickFiles(button(page, '添加图片附件'), pictureFile(avatarPicture(3)));
  // The picture can be removed only once it is there, so this wait keeps the reply from being sent
  // without it.
  await expect(button(page, '移除附件 1')).toBeVisible();
  await button(page, '确定').click();
  await expect(fact(page, '状态')).toContainText('跟进中');
  await expect(text(page, '回复内容：今天下午就修')).toHaveCount(1);
  await expect(button(page, '查看附件 1')).toBeVisible();

  await button(page, '修改这条回复').click();
  await textbox(page, '回复内容').fill('长椅已经修好');
  await button(page, '移除附件 1').click();
  await button(page, '确定').click();
  await expect(text(page, '回复内容：长椅已经修好')).toBeVisible();
  await expect(button(page, '查看附件 1')).toBeHidden();

  await button(page, '标记为').click();
  await radio(page, '已经处理').click();
  await expect(text(page, '标记为已经处理')).toBeVisible();
  await button(page, '返回').click();
  await expect(page.getByRole('button').filter({ hasText: COMPLAINT })).toContainText('已经处理');

  await phone.goto('/notifications?category=system');
  await expect(text(phone, '长椅已经修好')).toBeVisible();
});
