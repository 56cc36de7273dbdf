import type { Page } from '@playwright/test';

import { CARD } from '../../backend/platform/cards/cast.ts';
import { answerAlert, button, expect, PEOPLE, STORE, test, text, writtenPage } from '../testing/test.ts';
import { scribble } from './scribble.ts';

const contractText = (page: Page) => writtenPage(page, '合同正文');

test.beforeEach(async ({ page, signIn }) => {
  await signIn(PEOPLE.regular);
  await page.goto(`/cards/${CARD.awaitingContract}?sid=${STORE.haidian}`);
});

test('a contract is signed by hand, and then shows the signature and offers its PDF', async ({
  page,
  backend,
}) => {
  await button(page, /会员服务协议.*待签署/).click();
  await expect(contractText(page).getByText('乙方：林晓雨')).toBeVisible();

  await scribble(page);
  await button(page, '清除').click();
  await button(page, '确认签署').click();
  await answerAlert(page, '请先签名');

  await scribble(page);
  await backend.pull('route-fails', {
    path: '/v1/platform/esign/sign',
    message: 'BusinessId is required',
    times: 1,
  });
  await button(page, '确认签署').click();
  await answerAlert(page, '请退出重新进入合同页再试');
  await button(page, '确认签署').click();
  await answerAlert(page, '签署成功', '完成');

  await button(page, /会员服务协议.*已签署/).click();
  await expect(text(page, /^合同已签署 · /)).toBeVisible();
  await expect(contractText(page).getByAltText('客户签名')).toBeVisible();

  const opened = page
    .context()
    .waitForEvent('request', (request) => request.url().includes('/esign-download/'));
  await button(page, '下载/查看合同 PDF').click();
  expect(await (await fetch((await opened).url())).text()).toMatch(/^%PDF/);
});

test("a contract's own scripts, links and forms do nothing", async ({ page, context }) => {
  const away = 'href="https://elsewhere.test/"';
  const content = `<script>document.body.textContent = ''</script><p>正文</p>
    <form action="https://elsewhere.test/" method="post"><button>提交</button></form>
    <a ${away} target="_top">外层</a> <a ${away}>链接</a> <a ${away} target="_self">本页</a>`;
  const left: string[] = [];
  context.on('request', (request) => request.url().includes('elsewhere') && left.push(request.url()));
  await page.route(/\/v1\/platform\/esign\/\d+/, (route) =>
    route.fulfill({ json: { status: 0, data: { content } } }),
  );
  await button(page, /会员服务协议/).click();
  for (const name of ['提交', '外层', '链接', '本页']) {
    await expect(contractText(page).getByText('正文')).toBeVisible();
    await contractText(page).getByText(name).click();
  }
  await expect(button(page, '同意并签署')).toBeVisible();
  expect(left).toEqual([]);
});

test('a signature that is answered after its screen was left opens no other screen, and shows on the card', async ({
  page,
}) => {
  const { promise: left, resolve: leave } = Promise.withResolvers<void>();
  await page.route('**/v1/platform/esign/sign', (route) => left.then(() => route.continue()));
  await button(page, /会员服务协议.*待签署/).click();
  await expect(contractText(page).getByText('乙方：林晓雨')).toBeVisible();
  await scribble(page);
  const sent = page.waitForRequest('**/v1/platform/esign/sign');
  await button(page, '确认签署').click();
  const request = await sent;
  await button(page, '返回').filter({ visible: true }).click();
  await expect(text(page, '会员卡详情')).toBeVisible();

  leave();
  await (await request.response())?.finished();
  await button(page, /会员服务协议.*已签署/).click();
  await expect(text(page, /^合同已签署 · /)).toBeVisible();
  await expect(page.getByRole('alertdialog')).toBeHidden();
});
