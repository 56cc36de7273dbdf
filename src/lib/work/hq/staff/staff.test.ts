/*
 * These tests follow a staff entry from the raw answer to what the screens need: who may edit it,
 * how the list filters and describes it, and how its account form is checked and sent. Entries are
 * built by the real parser, so its defaults for absent fields are part of what is tested. The last
 * tests cover store gaps and the message shown after saving.
 */
import { workspaceStoreGapLabels } from '@/lib/work/hq/storeGaps';
import type { WorkAccess } from '@/lib/workSession/types';

import { accountBody, accountDraft, standingGapLabels, validateAccount, type AccountDraft } from './account';
import { filterStaff, regionLine, staffActions } from './directory';
import { PASSWORD_RESET_SCOPE_HINT, staffSaveMessage } from './texts';
import { parseDirectoryEntry, type StaffDirectoryEntry } from './types';

/**
 * An active coach with id 2, unless fields say otherwise. Fields not given are parsed as absent,
 * so there are no flags, no store gaps and an undefined stadiumScope.
 */
const entry = (fields: object = {}) =>
  parseDirectoryEntry({
    id: 2,
    name: '马骁',
    phone: '13800000018',
    role: 'coach',
    state: 'active',
    ...fields,
  });

// The row has id 2, so HR with staffId 2 is looking at their own entry. Configured permissions
// with no keys deny even an owner, while access without a permissionMode goes by the base role.
test.each<[Partial<WorkAccess>, object, string]>([
  [{ baseRole: 'owner' }, { role: 'finance', isLead: true }, 'configure match'],
  [{ baseRole: 'owner' }, { role: 'owner' }, 'configure'],
  [{ baseRole: 'owner' }, { state: 'left' }, ''],
  [{ baseRole: 'owner', permissionMode: 'configured', permissionKeys: [] }, {}, ''],
  [{ baseRole: 'hr' }, { role: 'manager' }, 'configure match'],
  [{ baseRole: 'hr' }, { role: 'operations' }, ''],
  [{ baseRole: 'hr' }, { isLead: true }, ''],
  [{ baseRole: 'hr', staffId: 2 }, {}, ''],
  [{ baseRole: 'manager' }, { role: 'front_desk' }, 'configure'],
  [{ baseRole: 'manager' }, { role: 'manager' }, ''],
  [{ baseRole: 'finance' }, {}, ''],
])('%j on the row %j may %j', (access, row, expected) => {
  const { configure, matchRole } = staffActions(access as WorkAccess, entry(row));
  expect([configure && 'configure', matchRole && 'match'].filter(Boolean).join(' ')).toBe(expected);
});

// Entry 2 is a coach who counts as an advisor by flag, entry 3 is disabled through enabled because
// it has no state, and entry 4 is no advisor at all. The gap of entry 3 is not counted, since the
// active state is chosen.
test('the counts follow the role, and the gaps the state too', () => {
  const gap = { workspaceStoreGaps: ['advisor'] };
  const list = [
    entry({ id: 1, role: 'advisor' }),
    entry({ id: 2, isAdvisor: true, ...gap }),
    entry({ id: 3, role: 'advisor', state: undefined, enabled: false, ...gap }),
    entry({ id: 4, ...gap }),
  ];
  const { rows, counts } = filterStaff(list, { role: 'advisor', state: 'active', gapsOnly: true });
  expect([rows.map(({ id }) => id), counts]).toEqual([[2], { active: 2, disabled: 1, left: 0, gaps: 1 }]);
});

// A scope that is absent and one that is empty read differently for an owner: all stores against
// none. A list with just the id 0 counts as empty, and staff who have left get no note about a
// missing superior.
test.each([
  [{ role: 'owner' }, '全部门店'],
  [{ role: 'owner', stadiumScope: [] }, '未分配门店'],
  [{ stadiumScope: [0] }, '未分配门店 · 未设上级'],
  [{ stadiumScope: [3], state: 'left' }, '未划片区'],
  [
    { regionNames: ['华北', '华东'], orgStore: '望京店', superiorName: '何静' },
    '片区 华北、华东 · 上级 何静',
  ],
])('the place of %j reads %j', (row, line) => {
  expect(regionLine(entry(row))).toBe(line);
});

/**
 * Four characters are enough as the phone of a new account, and the password meets the rules, so
 * each case below fails for its own reason.
 */
const NEW = { name: '新人', phone: '1390', password: 'Tennis#2031' };

// The title is undefined where the draft may be saved. The two coaches without a store differ in
// one point: the first is new, the other was saved that way before.
test.each<[string, StaffDirectoryEntry | null, Partial<AccountDraft>, string | undefined]>([
  ['a new coach without a store', null, { ...NEW, role: 'coach' }, '请补全信息'],
  ['new HR without a store', null, { ...NEW, role: 'hr' }, undefined],
  ['a new account without a password', null, { ...NEW, role: 'hr', password: '' }, '请补全信息'],
  ['a coach who stays without a store', entry({ stadiumScope: [] }), {}, undefined],
  ['the same in another role', entry({ stadiumScope: [] }), { role: 'advisor' }, '请补全信息'],
  ['a coach whose stores are cleared', entry({ stadiumScope: [1] }), { stadiumScope: [] }, '请补全信息'],
  ['a weak password', entry(), { password: 'tennis' }, '密码不符合要求'],
  ['ten digits', entry(), { phone: '1380000001' }, '手机号不正确'],
])('%s', (_, staff, changes, title) => {
  expect(validateAccount(staff, { ...accountDraft(staff), ...changes }, null)?.title).toBe(title);
});

// Phone, password and role are undefined in the body, which toEqual treats as absent. Spaces
// around the stored phone do not make it a change.
test("an unchanged or emptied phone and an owner's role are not sent", () => {
  const owner = entry({ role: 'owner' });
  for (const phone of ['', ` ${owner.phone} `]) {
    expect(accountBody(owner, { ...accountDraft(owner), phone })).toEqual({ name: '马骁', stadiumScope: [] });
  }
});

test('a gap that the change would add blocks it; older ones are only named', () => {
  const staff = entry({ workspaceStoreGaps: ['owner', 'coach'] });
  // The advisor gap is in both lists, so it blocks saving and is left out of the standing ones;
  // manager remains.
  const preview = { added: ['advisor'], after: ['advisor', 'manager'], message: '没有门店' };
  expect(validateAccount(staff, accountDraft(staff), preview)?.title).toBe('还不能保存');
  expect(standingGapLabels(staff, preview)).toEqual(workspaceStoreGapLabels(['manager']));
  // Without a preview the entry's own gaps are used. Of owner and coach, just the coach's yields a
  // label.
  expect(standingGapLabels(staff, null)).toEqual(['教练工作台未分配门店']);
});

// Pending approval wins over a changed phone. An empty list of notices falls back to the hint, and
// notices without either flag are not shown. The first row leaves its message unchecked, because
// toMatchObject compares the given keys.
test.each([
  [{ pendingApproval: true, phoneChanged: true }, { title: '已提交审批' }],
  [
    { phoneChanged: true, notices: ['甲', '乙'] },
    { title: '手机号已修改', message: '甲\n乙' },
  ],
  [
    { passwordReset: true, notices: [] },
    { title: '密码已重置', message: PASSWORD_RESET_SCOPE_HINT },
  ],
  [{ notices: ['甲'] }, { title: '已保存', message: '账号配置已更新' }],
])('the answer %j shows %j', (result, alert) => {
  expect(staffSaveMessage(result)).toMatchObject(alert);
});
