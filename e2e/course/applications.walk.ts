/*
 * Walks applications that somebody else has to receive or decide: a trial lesson, the roles of
 * talent and coach, and a merchant's entry. Backend pulls play that other side by arranging,
 * rejecting, delaying or failing, and the tests check what the applicant is told and can still do.
 */
import { CLIP, NOTE_PICTURE, pictureFile } from '../../backend/core/pictures.ts';
import { settings } from '../../backend/settings.ts';
import { pickFiles } from '../testing/media.ts';
import { answerAlert, button, expect, PEOPLE, STORE, test, text } from '../testing/test.ts';

test('a trial is applied for, arranged and called off', async ({ page, backend, signIn }) => {
  await signIn(PEOPLE.newcomer);
  await page.goto(`/venue/${STORE.chaoyang}`);
  await button(page, /^预约体验课/).click();
  await button(page, '获取验证码').click();
  // The button counting down seconds shows that a code was requested before one is typed.
  await expect(button(page, /^\d+s$/)).toBeVisible();
  await page.getByPlaceholder('短信验证码').fill(settings.smsCode);
  await button(page, '提交申请').click();
  await answerAlert(page, '申请成功', '查看状态');
  await expect(text(page, '已提交，等待安排')).toBeVisible();
  // Arranging the trial creates the order that is opened and cancelled below.
  await backend.pull('trial-is-arranged', { memberId: PEOPLE.newcomer.id });
  await button(page, '返回').click();
  await button(page, /^已申请体验课/).click();
  await text(page, '查看体验课订单').click();
  await button(page, '取消订单').click();
  await answerAlert(page, '确定取消该订单吗？', '取消订单');
  await answerAlert(page, '订单已取消');
  await page.goBack();
  // Cancelling the order does not end the application, which goes back to waiting for a date.
  await expect(text(page, '已提交，等待安排')).toBeVisible();
});

test('a rejected member applies again, as a talent', async ({ page, backend, signIn }) => {
  // The rejection is made before the page opens, so its reason is there to be shown with the form.
  await backend.pull('role-application-is-decided', {
    memberId: PEOPLE.rival.id,
    rejectReason: '视频不清晰',
  });
  await signIn(PEOPLE.rival);
  await page.goto('/identity');
  await button(page, /认证达人/).click();
  await expect(text(page, /视频不清晰/)).toBeVisible();
  const typed = {
    真实姓名: '周子航',
    身份证号: '110105199901010000',
    主要平台: '视频号',
    粉丝数量: '12000',
    合作报价: '300',
  };
  // The keys are the accessible names of the fields, so each value finds its own box.
  for (const [name, value] of Object.entries(typed)) await page.getByRole('textbox', { name }).fill(value);
  await pickFiles(button(page, '添加图片'), pictureFile(NOTE_PICTURE.medals.url));
  await expect(button(page, '移除图片 1')).toBeVisible();
  // Playwright matches a plain string name as a substring, so a fragment is enough to pick each
  // answer.
  for (const name of ['保持冷静', '婉拒', '安全注意事项', '停止争执', '平台之外']) {
    await page.getByRole('radio', { name }).click();
  }
  await page.getByRole('checkbox', { name: '承诺遵守' }).click();
  await button(page, '重新提交申请').click();
  // Only an alert that has the focus hears the keys.
  await expect(page.getByRole('alertdialog', { name: '提交成功' })).toBeFocused();
  // The back key leaves the form like the alert's only button.
  await page.keyboard.press('Escape');
  await expect(text(page, /当前申请状态：审核中/)).toBeVisible();
});

test("a coach's video is sent once it is uploaded, and stays when the next picked file is no video", async ({
  page,
  backend,
  signIn,
}) => {
  await signIn(PEOPLE.newcomer);
  await page.goto('/identity/apply?role=coach');
  // Holds the upload for 1.5 seconds, or the disabled state checked below could be over before it
  // is seen.
  await backend.pull('route-is-late', { path: '/files', ms: 1500 });
  await pickFiles(button(page, /上传一段/), pictureFile(CLIP.tennisServe.url));
  await expect(button(page, '文件上传中…')).toBeDisabled();
  // The button carries this label once the upload is done, so the click also waits for that. The
  // picture picked now is refused and must not replace the video.
  await pickFiles(button(page, /已上传/), pictureFile(NOTE_PICTURE.medals.url));
  await answerAlert(page, '请选择视频后重试');
  await expect(button(page, /已上传/)).toBeVisible();
});

test("a merchant's application counts as sent only once it has arrived", async ({ page, backend }) => {
  await page.goto('/merchant-apply');
  // The form has two steps, and the fields of the second are filled after the first has been left.
  for (const step of [
    { 场馆名称: '星耀', 负责人姓名: '陈明', 手机号: '13900000000' },
    { 门店名称: '总店' },
  ]) {
    for (const [name, value] of Object.entries(step)) await page.getByRole('textbox', { name }).fill(value);
    await button(page, '下一步').click();
  }
  await page.getByRole('checkbox').click();
  // One failed request leaves the page unsure whether the application arrived, so the next press
  // asks before sending it again.
  await backend.pull('route-fails', { path: '/v1/platform/merchant_apply/submit', times: 1 });
  await button(page, '提交入驻申请').click();
  await answerAlert(page, '操作结果待确认', '知道了');
  await button(page, '提交入驻申请').click();
  await answerAlert(page, '上次的结果还没有确认', '再次提交');
  await expect(text(page, '入驻申请已提交')).toBeVisible();
  // A single entry shows that sending twice did not file the application twice.
  expect(await backend.pull('merchant-applications')).toEqual([{ venueName: '星耀', storeNames: ['总店'] }]);
});
