/*
 * Covers what a manager does with the leads of others: filter them, pass them on in three ways,
 * manage tags and correct details. The edit tests make one request fail or arrive late, then check
 * that saving again neither repeats a finished step nor brings back old values.
 */
import { LEAD } from '../../../backend/work/leads/cast.ts';
import { answerAlert, button, expect, PEOPLE, sheet, test, text } from '../../testing/test.ts';
import { longPress, pick, row } from './steps.ts';

// The promise is returned, so each test waits until the manager is signed in.
test.beforeEach(({ signIn }) => signIn(PEOPLE.manager));

test('a manager filters, hands leads on singly, picked and by their former advisor, and adds a tag', async ({
  page,
}) => {
  const { locked, colleagues } = LEAD;
  await page.goto('/work/sales/customers?scope=all');
  await button(page, '筛选客资').click();
  await button(sheet(page, '筛选客资'), '郑凯').click();
  await button(page, '确定').click();
  await expect(text(page, '筛选 1')).toBeVisible();
  // This lead belongs to someone else, so its absence shows that the filter works.
  await expect(text(page, colleagues.name)).toHaveCount(0);

  await longPress(page, locked.name);
  await button(page, '转让 1 条给其他销售').click();
  await button(page, '刘思远').click();
  await button(page, '确认转让').click();
  await answerAlert(page, '1 条客资已转给 刘思远');
  // The filter on 郑凯 is still set. The lead leaves the list because it now belongs to 刘思远, and the
  // next one disappears for the same reason.
  await expect(text(page, locked.name)).toHaveCount(0);

  await row(page, LEAD.overdue.name).click();
  await button(page, '分配').click();
  await button(page, '刘思远').click();
  await button(page, '确定').click();
  await answerAlert(page, '已分配给 刘思远');
  await expect(text(page, LEAD.overdue.name)).toHaveCount(0);

  await button(page, /^更多：/).click();
  await button(page, '按跟进人批量分配').click();
  await pick(page, '原跟进人', '邓超群（已离职）');
  // The page, the question and the report must all give the same number, 4.
  await expect(text(page, '符合条件的客资：4 条')).toBeVisible();
  await pick(page, '跟进人', '郑凯');
  await button(page, '确定').click();
  await answerAlert(page, '把 邓超群（已离职） 名下的 4 条客资分配给 郑凯？');
  await answerAlert(page, '4 条客资已分配给 郑凯');

  await button(page, /^更多：/).click();
  await button(page, '常用标签管理').click();
  await button(page, '新增标签').click();
  await page.getByRole('textbox', { name: '标签名称' }).fill('青少年');
  await button(page, '确认').click();
  // A tag that exists is refused, and the field stays open for another name.
  await answerAlert(page, /添加失败.*该标签已存在/);
  // Spaces are dropped both in front and in the middle, so this is stored as 周末晨练.
  await page.getByRole('textbox', { name: '标签名称' }).fill(' 周末 晨练');
  await button(page, '确认').click();
  await answerAlert(page, '操作成功');
  await expect(text(page, '周末晨练')).toBeVisible();
});

test('a locked channel is corrected only once, even if the rest of the edit fails at first', async ({
  page,
  backend,
}) => {
  // Collects the address of each correction request. It listens before the first save, or an early
  // one would be missed.
  const corrections: string[] = [];
  page.on(
    'request',
    (request) => request.url().endsWith('/correct-channel') && corrections.push(request.url()),
  );
  await page.goto(`/work/sales/customer/${LEAD.locked.id}`);
  await button(page, '修改客资').click();
  await button(page, '会员转介绍').click();
  await button(page, '保存').click();
  await answerAlert(page, '请填写至少 4 个字的纠错原因');

  await page.getByRole('textbox', { name: '纠错原因' }).fill('实际是老会员介绍的');
  // Saving sends the correction of the channel and the rest of the edit separately. Only the rest
  // fails, and only once, so the second save has to send the rest alone; a repeated correction
  // would make the list 2 long.
  await backend.pull('route-fails', {
    path: '/api/crm/customers',
    method: 'PATCH',
    message: '服务繁忙',
    times: 1,
  });
  await button(page, '保存').click();
  await answerAlert(page, /保存失败.*服务繁忙/);
  await button(page, '保存').click();
  await answerAlert(page, /来源渠道已修改.*已同步 0 张会员卡、0 条体验记录。/);
  await expect(text(page, /^会员转介绍 · /)).toBeVisible();
  expect(corrections).toHaveLength(1);
});

test('an edit that begins while the last one is still loading does not undo it', async ({
  page,
  backend,
}) => {
  const { id, name } = LEAD.overdue;
  const nameField = page.getByRole('textbox', { name: '客户姓名' });
  await page.goto(`/work/sales/customer/${id}`);
  await button(page, '修改客资').click();
  await nameField.fill('钱三多');
  // Delays reading the lead but not saving it. The sheet closes at once, while the fresh details
  // take three more seconds.
  await backend.pull('route-is-late', { path: `/api/crm/customers/${id}`, method: 'GET', ms: 3000 });
  await button(page, '保存').click();

  await expect(sheet(page, '修改客资')).toBeHidden();
  await button(page, '修改客资').click();
  // The old name proves that this edit began before the fresh details came, which is the case
  // under test.
  await expect(nameField).toHaveValue(name);
  await button(page, '女').click();
  // Waits until the late details reach the open form. If the old name stayed in the field, the
  // second save could write it back over the new one.
  await expect(nameField).toHaveValue('钱三多');
  await button(page, '保存').click();
  await expect(sheet(page, '修改客资')).toBeHidden();
  // After a reload the heading shows what was stored, not what the page remembers.
  await page.reload();
  await expect(page.getByRole('heading', { name: '钱三多' })).toBeVisible();
});
