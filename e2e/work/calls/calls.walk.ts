/*
 * Walks the call screens in a browser: a recording with its two sides and its analysis, the list
 * of calls, a store's extensions and the host numbers. The player helper finds one side of a
 * recording, and pick chooses a value from a sheet titled like its row. Who is signed in matters:
 * a manager may change the front desk's extensions but not those of the 400 number, to which the
 * owner adds a key.
 */
import type { Page } from '@playwright/test';

import { CALL, EXTENSION, HOST } from '../../../backend/work/calls/cast.ts';
import { LEAD } from '../../../backend/work/leads/cast.ts';
import { answerAlert, button, expect, PEOPLE, sheet, test, text, textbox } from '../../testing/test.ts';

/**
 * The rest of the name changes between 点击播放 and 正在播放, so only the part up to the comma is matched
 * and the locator holds in both states.
 */
const player = (page: Page, side: string) => button(page, new RegExp(`^${side}，`));

async function pick(page: Page, row: string, choice: string) {
  await button(page, new RegExp(`^${row}`)).click();
  await sheet(page, row).getByText(choice).click();
  // Waits for the sheet to close, as it could still cover the next field.
  await expect(page.getByRole('dialog')).toBeHidden();
}

test('a manager listens to a call and has it analysed', async ({ page, signIn, backend }) => {
  await signIn(PEOPLE.manager);
  await page.goto(`/work/store/call-record-detail?id=${CALL.notAnalysed}`);
  const customer = player(page, '客户侧');
  await customer.click();
  // Passes at 2 to 19 seconds, which shows that the sound is really moving on.
  await expect(customer).toContainText(/00:(0[2-9]|1\d) \/ 00:\d\ds/);

  await page.getByRole('link', { name: /查看客户详情/ }).click();
  await expect(page).toHaveURL(/store\/member\/\d+/);
  await expect(text(page, LEAD.converted.name).first()).toBeVisible();
  await page.goBack();
  // Leaving the page stops the sound, and coming back does not start it again.
  await expect(customer).toHaveAccessibleName('客户侧，点击播放');
  // A player at its start shows its length alone; the slash means that the place reached was kept.
  await expect(customer).toContainText(' / ');
  await customer.click();
  await expect(customer).toHaveAccessibleName('客户侧，正在播放，点击暂停');

  // The POST fails once, yet the button is pressed only once: the page must get over the failure
  // by itself.
  await backend.pull('route-fails', { path: '/api/ccc/records', method: 'POST', times: 1 });
  await button(page, '录音转写 + AI 分析').click();
  await expect(text(page, `${LEAD.converted.name}了解续费活动`)).toBeVisible();
  await expect(text(page, '问：挺好的，我想接着上。续费有活动吗？')).toBeVisible();
  // The recording has to play out to its end, which takes longer than an ordinary wait allows.
  await expect(customer, 'back at its start once it has ended').toHaveText(/客户侧 00:\d\ds/, {
    timeout: 40_000,
  });

  await page.goto(`/work/store/call-record-detail?id=${CALL.analysisFailed}`);
  await expect(text(page, /上次分析没有成功：转写服务超时/)).toBeVisible();
  await button(page, '重新分析').click();
  await expect(text(page, `${LEAD.locked.name}想上体验课`)).toBeVisible();
});

test('an advisor finds their own call, and gets a link when it will not play', async ({ page, signIn }) => {
  await signIn(PEOPLE.advisor);
  await page.goto('/work/store/call-records');
  await expect(text(page, /共 \d+ 条 · 只显示我承接的通话/)).toBeVisible();
  await button(page, /全部通话方向/).click();
  await text(page.getByRole('dialog'), '呼出').click();
  await expect(text(page, '呼入')).toHaveCount(0);
  await text(page, LEAD.converted.name).first().click();
  await expect(text(page, /会自动转写并分析。$/)).toBeVisible();
  await expect(button(page, '录音转写 + AI 分析')).toBeHidden();

  await page.route('**/*.mp3', (route) => route.abort());
  await player(page, '坐席侧').click();
  await answerAlert(page, '播放失败');
  // Lifted before the link is opened, so that the recording can be fetched again.
  await page.unroute('**/*.mp3');
  // Listens before the click, or the request could be missed, and on the context, because the link
  // opens in another tab.
  const asked = page.context().waitForEvent('request', (request) => request.url().endsWith('-agent.mp3'));
  await text(page, '打开录音链接').click();
  await asked;
  await page.bringToFront();
  await player(page, '坐席侧').click();
  await expect(player(page, '坐席侧')).toContainText(/00:(0[1-9]|1\d) \//);
  await expect(text(page, '打开录音链接')).toBeHidden();
});

test('a store keeps its own extensions, but not those of a 400 number', async ({ page, signIn }) => {
  const title = `${HOST.frontDesk.number} 转 4`;
  // On so small a screen the form does not fit, so the toBeInViewport checks show that a refusal
  // is scrolled to.
  await page.setViewportSize({ width: 360, height: 560 });
  await signIn(PEOPLE.manager);
  await page.goto('/work/store/call-extensions');
  await text(page, `${HOST.hotline.number} 转 1`).click();
  await expect(text(page, '400 号码的分机请到企业后台修改。')).toBeVisible();
  await expect(button(page, /修改分机|删除/)).toHaveCount(0);
  await page.goBack();

  await button(page, '新增分机').click();
  await pick(page, '选择主机', HOST.frontDesk.number);
  await button(page, '确定').click();
  await expect(text(page, '请输入默认用户')).toBeInViewport();
  await pick(page, '默认用户', PEOPLE.advisor.name);
  await text(page, '启用').click();
  await page.getByPlaceholder('请输入备注').fill('团体订场');
  // The same advisor is added five times, which the form accepts.
  for (const user of ['用户 1', '用户 2', '用户 3', '用户 4', '用户 5']) {
    await button(page, '添加').click();
    await pick(page, user, PEOPLE.advisor.name);
    await textbox(page, `${user} 的权重`).fill('5');
  }
  // The highest weight allowed is 11: 12 is refused and 11, typed next, is saved.
  await textbox(page, '用户 1 的权重').fill('12');
  await button(page, '确定').click();
  await expect(text(page, '用户权重不能小于1或大于11')).toBeInViewport();
  await textbox(page, '用户 1 的权重').fill('11');
  await button(page, '确定').click();
  await answerAlert(page, '操作成功');
  // After saving, the page has become the edit form of the new extension, so the test goes back
  // from there.
  await expect(text(page, '修改分机号码')).toBeVisible();
  await page.goBack();

  await text(page, title).click();
  await expect(text(page, '权重 10')).toBeVisible();
  await button(page, '删除').click();
  await answerAlert(page, '确定删除？');
  await answerAlert(page, '操作成功');
  await expect(text(page, '只显示本门店的分机')).toBeVisible();
  await expect(text(page, title)).toHaveCount(0);

  // Goes round the list by address; the right is still refused for an extension of the 400 number.
  await page.goto(`/work/store/call-extension-edit?id=${EXTENSION.hotlineKey}`);
  await expect(text(page, '当前账号暂无此项权限')).toBeVisible();
});

test('head office edits a host number, and adds a key to the 400 number', async ({ page, signIn }) => {
  await signIn(PEOPLE.owner);
  await page.goto('/work/store/call-numbers');
  await text(page, HOST.frontDesk.number).click();
  await button(page, '修改号码').click();
  // The spaces around the remark must be gone when it is shown after its label below.
  await page.getByPlaceholder('请输入备注').fill(' 前台总机 ');
  await button(page, '确定').click();
  await answerAlert(page, '操作成功');
  await expect(text(page, '前台总机')).toBeVisible();
  await page.goBack();
  await expect(text(page, '备注：前台总机')).toBeVisible();

  await page.goto('/work/store/call-extension-edit');
  await pick(page, '选择主机', HOST.hotline.number);
  await pick(page, '选择门店', '朝阳公园店');
  const key = page.getByPlaceholder('客户听到语音后按的数字');
  // Key 1 is already taken on this host. The refusal leaves the other fields filled, so changing
  // the key to 7 is enough.
  await key.fill('1');
  await page.getByPlaceholder('请输入分机名称').fill('团体订场');
  await text(page, '启用').click();
  await button(page, '确定').click();
  await expect(text(page, '该主机下已有按键 1')).toBeVisible();
  await key.fill('7');
  await button(page, '确定').click();
  await answerAlert(page, '操作成功');
  await expect(key).toBeHidden();
});
