/*
 * Walks the way into the workbench: which one each kind of staff gets, what guests and members see
 * instead, and what happens when the replies needed on the way fail or are late. The failure walks
 * break the identity exchange and the loading of the rights separately, as each has its own
 * message and its own way to retry. The last two walks open staff screens directly by their
 * address, where the rights may arrive after the screen and where no history lies behind it.
 */
import { button, expect, PEOPLE, sheet, tab, test, text, textbox } from '../../testing/test.ts';

/**
 * One test is made from each entry. A null scope means that this workbench offers no choice of
 * stores, and the constant assertion keeps the names as keys that can look up a person.
 */
const STAFF = [
  { who: 'owner', workspace: '企业后台', scope: /^门店范围/, role: '超级管理员', stores: '全部门店' },
  { who: 'manager', workspace: '店长工作台', scope: /朝阳公园店/, role: '店长', stores: '2 家' },
  { who: 'finance', workspace: '财务工作台', scope: /^门店范围/, role: '财务', stores: '全部门店' },
  { who: 'operations', workspace: '运营工作台', scope: /^门店范围/, role: '运营', stores: '全部门店' },
  { who: 'hr', workspace: '人事工作台', scope: /^门店范围/, role: '人事', stores: '全部门店' },
  { who: 'academic', workspace: '教务工作台', scope: /朝阳公园店/, role: '教务', stores: '1 家' },
  {
    who: 'configured',
    workspace: '教务工作台',
    scope: /朝阳公园店/,
    role: '前台（订场与收款）',
    stores: '1 家',
  },
  { who: 'advisor', workspace: '销售工作台', scope: null, role: '销售', stores: '1 家' },
  { who: 'storeless', workspace: '销售工作台', scope: null, role: '销售', stores: '未分配' },
  { who: 'coach', workspace: '教练工作台', scope: null, role: '教练', stores: '2 家' },
] as const;

for (const { who, workspace, scope, role, stores } of STAFF) {
  test(`${who} enters ${workspace}`, async ({ page, signIn }) => {
    await signIn(PEOPLE[who]);
    await page.goto('/work');
    await expect(button(page, workspace)).toBeVisible();
    // With a scope its button must be there once. With null, a broader pattern for any store
    // button is used and must find none.
    await expect(button(page, scope ?? /门店|店）/)).toHaveCount(scope ? 1 : 0);

    await tab(page, '我的').click();
    await expect(text(page, PEOPLE[who].name)).toBeVisible();
    // The owner and the manager have these details on the personal tab itself, while the others
    // open them first.
    if (who !== 'owner' && who !== 'manager') await text(page, '员工信息').click();
    for (const value of [PEOPLE[who].phone, role, stores]) await expect(text(page, value)).toHaveCount(1);
  });
}

test('a guest is asked to sign in, and a member is told that they are no staff', async ({ page, signIn }) => {
  await page.goto('/work/notifications');
  await expect(button(page, '去登录')).toBeVisible();

  await signIn(PEOPLE.regular);
  await page.goto('/work');
  await expect(text(page, '你的手机号还没有关联任何商户员工账号')).toBeVisible();
  await button(page, '返回').click();
  // Leaving the refusal leads out of the workbench, not back into it.
  await expect(page).not.toHaveURL(/work/);
});

test('failures on the way into the workbench are shown, and a retry gets past them', async ({
  page,
  signIn,
  backend,
}) => {
  await signIn(PEOPLE.storeless);
  // The reply with the profile would start another exchange by itself, perhaps before the retry.
  await backend.pull('route-is-late', { path: '/v1/platform/member/profile', ms: 90_000 });
  // The exchange fails first, so nothing is known about the person, and the page cannot say
  // whether they are staff.
  await backend.pull('route-fails', { path: '/api/auth/app-exchange' });
  await page.goto('/work');
  await expect(text(page, '暂时无法确认你的工作身份')).toBeVisible();

  await backend.pull('routes-recover');
  // The exchange works again but the rights now fail, so the retry gets one step further, and the
  // backend's own message is shown.
  await backend.pull('route-fails', { path: '/api/rbac/my-access', message: '权限服务繁忙' });
  await button(page, '重试').click();
  await expect(page.getByRole('alert')).toContainText('权限服务繁忙');

  await backend.pull('routes-recover');
  await button(page, '刷新').click();
  // Past both failures, the one alert left is the true state of this person, who has no store.
  await expect(page.getByRole('alert')).toHaveText([/你在销售工作台还没有分配门店/]);
});

test('rights whose answer is lost once come by themselves, and after an error on the way a card sale asks again', async ({
  page,
  signIn,
  backend,
}) => {
  await signIn(PEOPLE.advisor);
  // With new tokens the rights would be loaded once more.
  await backend.pull('route-is-late', { path: '/v1/platform/member/profile', ms: 90_000 });
  // The request is cut off once without any reply, as with a lost connection.
  await page.route('**/api/rbac/my-access', (route) => route.abort(), { times: 1 });
  await page.goto('/work');
  await expect(page.getByRole('alert')).toContainText('网络连接失败');
  // Nothing is pressed here: the alert goes away because the page asks again by itself.
  await expect(page.getByRole('alert')).toHaveCount(0);

  // With the exchange held up and the rights failing, the sale cannot start until both are
  // released and the retry is pressed.
  await backend.pull('route-is-late', { path: '/api/auth/app-exchange', ms: 90_000 });
  await backend.pull('route-fails', { path: '/api/rbac/my-access', status: 502 });
  await page.goto('/work/sales/recharge');
  await expect(text(page, '权限加载失败')).toBeVisible();
  await backend.pull('routes-recover');
  await button(page, '重试').click();
  await expect(sheet(page, '选择会员')).toBeVisible();
});

test('screens opened by their address refuse nobody, and keep what is typed, until the rights arrive', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  /** Nothing is known of the rights until the answer is called. They are asked for again with a renewed token. */
  const holdRights = async () => {
    // Each call makes its own promise. Requests for the rights wait on it, and once it is
    // resolved, later ones pass straight through.
    const { promise, resolve } = Promise.withResolvers<void>();
    await page.route('**/api/rbac/my-access', async (route) => {
      await promise;
      await route.continue();
    });
    return resolve;
  };

  let arrive = await holdRights();
  await page.goto('/work/store/classes');
  // The text is typed while the rights are still held, and must still be there after they have
  // changed the screen.
  await textbox(page, '搜索班级名称').fill('周末');
  arrive();
  await expect(button(page, '新增班级')).toBeVisible();
  await expect(textbox(page, '搜索班级名称')).toHaveValue('周末');

  // The newest handler for an address runs first, so this one holds the requests again although
  // the earlier one has been released.
  arrive = await holdRights();
  // Listening starts before the page opens. Awaiting the request then makes sure that the rights
  // are truly pending when the missing refusal is checked.
  const asked = page.waitForRequest('**/api/rbac/my-access');
  await page.goto('/work/operation-efficiency');
  await asked;
  await expect(page.getByRole('progressbar')).toBeVisible();
  await expect(text(page, /无权查看/)).toHaveCount(0);
  arrive();
  await expect(button(page, '今天')).toBeVisible();
});

test('back from a staff screen opened by its address is the workbench, and then the members’ home', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.manager);
  await page.goto('/work/store/courses');
  await expect(page.getByRole('heading', { name: '课程管理' })).toBeVisible();
  await button(page, '返回').click();
  // The address was opened directly, so the app itself must supply the screen to go back to.
  await expect(page).toHaveURL(/\/work$/);
  await button(page, '返回').click();
  // The members' home is the bare root after the port.
  await expect(page).toHaveURL(/:\d+\/$/);
});
