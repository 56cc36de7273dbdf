/*
 * Checks the rules for call hosts and extensions: validation, request bodies, the way from a row
 * to a form, order, titles and the hosts on offer. FORM and ADDING describe a valid new extension
 * on a landline host. The tables change a few fields of them at a time, so each expected result
 * follows from those fields alone.
 */
import {
  emptyExtensionForm,
  extensionBody,
  extensionFormFromRow,
  numberFormFromRow,
  validateExtensionForm,
  validateNumberForm,
  type ExtensionForm,
  type ExtensionFormContext,
} from './forms';
import {
  canManageExtension,
  extensionTitle,
  hostsForMove,
  hostsForNew,
  numberRowLines,
  sortExtensions,
} from './rules';
import { parseCallExtension, parseCallNumber } from './types';

/**
 * Spread into form contexts as well as raw rows, since both name the provider.
 */
const ON_400 = { provider: 'sunke400' };
const ADDING: ExtensionFormContext = { provider: 'landline', editing: false, storeStadiumId: null };
/**
 * The values are valid but untidy, so the body tests can show the clean-up: the zero in '07', the
 * spaces around the texts and a weight above the saved limit.
 */
const FORM: ExtensionForm = {
  ...emptyExtensionForm(),
  numberId: 2,
  stadiumId: 3,
  ext: '07',
  extName: ' 订场 ',
  userId: 9,
  status: 1,
  remark: ' 前台 ',
  users: [{ userId: 9, weights: '11' }],
};

/**
 * Each weight makes one row, all for the same user. The validator does not object to a repeated
 * user.
 */
const weighing = (...weights: string[]) => ({ users: weights.map((one) => ({ userId: 9, weights: one })) });
const idsOf = (rows: { id: number }[]) => rows.map(({ id }) => id);

// Several cases hold two faults at once to fix the order of the checks. With neither host nor
// store, the host is asked for first. The last case shows that a 400 extension passes without a
// default user, a remark or valid weights.
test.each<[Partial<ExtensionForm>, Partial<ExtensionFormContext>, string]>([
  [{ numberId: null, stadiumId: null }, {}, '请选择主机'],
  [{ stadiumId: null }, {}, '请选择门店'],
  [{ stadiumId: null, ext: '10000' }, { storeStadiumId: 3 }, ''],
  [{ ext: '10001' }, {}, '请选择分机号'],
  [{ userId: null, status: null }, {}, '请输入默认用户'],
  [{ status: null, remark: ' ' }, {}, '请选择状态'],
  [{ remark: ' ' }, {}, '请输入备注'],
  [weighing('12'), {}, '用户权重不能小于1或大于11'],
  [weighing('1', '1', '', '1', '1', '1'), {}, '用户列表不能为空'],
  [weighing('1', '1', '1', '1', '1', '1'), {}, '用户数量过多，最多 5 人'],
  [{}, ON_400, '按键号须为正整数，且不能以 0 开头'],
  [{ extName: ' ' }, { ...ON_400, editing: true }, '请输入分机名称'],
  [{ ext: '10', userId: null, remark: '', ...weighing('0') }, ON_400, ''],
])('an extension with %j in %j: "%s"', (fields, context, fault) => {
  expect(validateExtensionForm({ ...FORM, ...fields }, { ...ADDING, ...context })).toBe(fault);
});

/**
 * FORM's weight '11' as it is sent: a number, capped at 10.
 */
const userList = [{ userId: 9, weights: 10 }];

test.each<[Partial<ExtensionFormContext>, object]>([
  [{}, { numberId: 2, ext: '7', userList }],
  [{ editing: true }, { numberId: 2, ext: '7', userList }],
  [
    { editing: true, storeStadiumId: 5 },
    { stadiumId: 5, userList },
  ],
  [ON_400, { numberId: 2, ivrKey: 7, extName: '订场' }],
  [{ ...ON_400, editing: true }, { extName: '订场' }],
])('in %j the body names only what may be set', (context, fields) => {
  // The expected fields are spread after these, so the store case replaces store 3 with 5.
  const always = { stadiumId: 3, userId: 9, remark: '前台', status: 1 };
  // toStrictEqual also fails on a key that is present but undefined, so this proves that fixed
  // fields are truly absent.
  expect(extensionBody(FORM, { ...ADDING, ...context })).toStrictEqual({ ...always, ...fields });
});

test('a status that was never set must be chosen before saving', () => {
  const host = parseCallNumber({ telRemark: '总机', stadiumId: 3, userId: 9 });
  // The row shows a missing status as 启用, while the form leaves it open.
  expect(numberRowLines(host).status).toBe('启用');
  expect(validateNumberForm(numberFormFromRow(host))).toBe('请选择状态');
  const extension = parseCallExtension({ ...ON_400, ivrKey: 3, ext: '8', status: 0 });
  // The key 3 fills the field and the extension '8' is passed over, because the provider is a 400
  // one. Status 0 becomes null.
  expect(extensionFormFromRow(extension)).toMatchObject({ ext: '3', status: null });
});

test('extensions are ordered and titled by their keys', () => {
  const rows = [
    { id: 1 },
    { id: 2, number: '400', ivrKey: 10, ext: '1' },
    { id: 5, ext: '2', extensionIndex: '前台' },
    { id: 4, ext: '2' },
    { id: 3, number: '010' },
  ].map(parseCallExtension);
  // Keys are compared as numbers, 2 before 10, and rows without a key come last. Ties go by id: 4
  // before 5, and 1 before 3. Row 2 has both kinds of key and goes by its ivrKey.
  expect(sortExtensions(rows).map(extensionTitle)).toEqual(['分机 2', '前台', '400 转 10', '分机 #1', '010']);
});

test('only head office manages a 400 number, and a host that is off takes no more extensions', () => {
  const hosts = [{ id: 1, ...ON_400 }, { id: 2 }, { id: 3, telStatus: 2 }].map(parseCallNumber);
  const offered = (['hq', 'store', 'sales'] as const).map((portal) =>
    idsOf(hostsForNew(hosts, { portal, hasPermission: true })),
  );
  // Host 3 is off, so nobody gets it. The store portal also loses the 400 host 1, and sales gets
  // nothing in spite of the permission.
  expect(offered).toEqual([[1, 2], [2], []]);
  expect(canManageExtension(null, { portal: 'hq', hasPermission: false })).toBe(false);
  // The current host stays on offer even when it is off, as host 3 does in the second list.
  expect([2, 3].map((current) => idsOf(hostsForMove(hosts, current)))).toEqual([[2], [2, 3]]);
});
