import { answerAlert, button, expect, PEOPLE, sheet, test, text, textbox } from '../testing/test.ts';

test('a screen opened while a busy browser still steps back stays open', async ({ page, signIn }) => {
  await signIn(PEOPLE.advisor);
  await page.addInitScript(() => {
    const go = history.go.bind(history);
    history.go = (delta) => void setTimeout(() => go(delta), 1500);
  });
  await page.goto('/work/sales/customers');
  const name = page.getByRole('textbox', { name: '姓名', exact: true });

  await button(page, '新增客资').click();
  await expect(name).toBeVisible();
  const step = page.evaluate(() => new Promise<void>((done) => addEventListener('popstate', () => done())));
  await button(page, '返回').click();
  await button(page, '新增客资').click();
  await name.fill('钱多多');
  await step;
  await expect(name).toHaveValue('钱多多');
  await expect(page).toHaveURL(/customer-new/);
});

test('double presses open a form once, file a request once, and leave one screen', async ({
  page,
  signIn,
}) => {
  const twice = { delay: 80 };
  await signIn(PEOPLE.advisor);
  await page.goto('/work/approvals');
  await button(page, '发起审批').dblclick(twice);
  await button(page, '其他').click();
  await textbox(page, '标题').fill('换一把门禁卡');
  await button(page, '提交申请').dblclick(twice);
  await expect(text(page, '换一把门禁卡')).toHaveCount(1);
  await expect(page.getByRole('alertdialog')).toHaveCount(0);

  await page.goto('/work/finance/documents');
  await button(page, '新建').dblclick(twice);
  await button(sheet(page, '选择单据类型'), '用印申请').dblclick(twice);
  await expect(page).toHaveURL(/document-new/);
  await button(page, '返回').dblclick(twice);
  await expect(page).toHaveURL('/work/finance/documents');
  await expect(button(page, '新建')).toBeVisible();
});

test('a question that has just come up takes no press', async ({ page, signIn }) => {
  await signIn(PEOPLE.regular);
  await page.goto('/settings');
  const covered = page.evaluate(
    () =>
      new Promise((done) => {
        const observer = new MutationObserver(() => {
          const [first] = document.querySelectorAll('[role=alertdialog] [role=button]');
          if (!first) return;
          observer.disconnect();
          const { x, y, width, height } = first.getBoundingClientRect();
          done(!first.contains(document.elementFromPoint(x + width / 2, y + height / 2)));
        });
        observer.observe(document.body, { childList: true, subtree: true });
      }),
  );
  await button(page, '退出登录').click();
  expect(await covered).toBe(true);
  await answerAlert(page, '退出登录', '取消');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});
