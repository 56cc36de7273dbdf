/*
 * Drives a finance draft through its whole life: opened with parameters, given options, filled in,
 * joined with an approval plan, checked, and turned into a request body. The helpers build on one
 * another: opened makes a store with options, filled brings a kind to a state that passes the
 * checks, and whole adds the plan where the kind needs one. The check cases then make one change
 * to a filled draft and compare the message. Later groups cover scopes, deadlines and accounts
 * directly, without a store.
 */
import { financeAccountChoices, financeAccountError } from './account';
import { financeDocumentBody } from './body';
import { financeCostCenterOptions, financeRegionOf, rescopeFinanceDetails } from './choices';
import {
  detailsForKind,
  dueOnDay,
  financeDefaultDue,
  financeDueIso,
  newFinanceDetails,
  type DraftParams,
} from './draft';
import { createDraftStore, type DraftStore } from './draftStore';
import { financeFlowError, withPlan } from './plan';
import { parseFinanceDocOptions, parseFinancePlan } from './types';
import { validateFinanceDraft } from './validate';

/**
 * Ids count from 1 by position, and the expected links below rely on that: the third name given
 * has id 3.
 */
const storesNamed = (...names: string[]) => names.map((name, index) => ({ id: index + 1, name }));

const STORES = storesNamed('朝阳公园店', '望京店');
/**
 * A centre's key is "center:", its region, a slash and its site. PARK matches store 1 and WANGJING
 * store 2.
 */
const PARK = 'center:东区/朝阳公园';
const WANGJING = 'center:东区/望京';
/**
 * A real centre of the same region for which STORES has no store.
 */
const NO_STORE = 'center:东区/国贸';
/**
 * This is China time, so the body test expects 06:37 UTC, eight hours earlier.
 */
const DUE = '2030-03-10 14:37';
const FILE = { name: '发票.png', url: 'data:image/png;base64,iVBORw0KGgo' };
/**
 * The spaces around the name and inside the number are deliberate: the body and the account
 * choices must treat this as the same account without them.
 */
const ACCOUNT = {
  type: 'personal',
  name: ' 郑凯 ',
  number: '6214 8301 0051',
  bank: '招商银行',
  region: '北京',
  branch: '',
  note: '',
};
const STEP = { title: '财务审核', assigneeId: 3, preset: true };
/**
 * Person 7 is already copied in by the plan, which is why the body test expects that id to vanish
 * from the copies a user adds.
 */
const PLAN = parseFinancePlan({ steps: [STEP], cc: [{ id: 7 }] });

/**
 * The spread comes last, so a case can replace any default. The approved payment is 9000 cents,
 * ¥90.00, less than the ¥100 that filled asks for.
 */
const optionsWith = (more: object = {}) =>
  parseFinanceDocOptions({
    stadiums: STORES,
    defaultStadiumId: 1,
    defaultGroup: '其他',
    applicantDepartment: '销售部',
    approvedPayments: [{ id: 9, amount: 9000 }],
    ...more,
  });

function opened(params: DraftParams, options?: object, manages = true) {
  const store = createDraftStore(params);
  // The current store, 2, differs on purpose from the default store, 1, so that a case can tell
  // which of them a draft took.
  store.takeOptions(optionsWith(options), { manages, stadiumId: 2 });
  return store;
}

/** ¥100 on two stores, ready to be sent. */
function filled(kind = 'reimbursement') {
  // Without canTransfer a transfer would open as a reimbursement, and the transfer cases would
  // test the wrong kind.
  const store = opened(
    { kind, title: '标题', content: ' 事由 ', payee: '对象', amount: '100' },
    { canTransfer: true },
  );
  // Picked in the reverse of the list's order; the body test still expects PARK first.
  store.pickCenters([WANGJING, PARK]);
  // The details, seal and transfer parts are filled whatever the kind, so the body tests can show
  // that parts of other kinds are left out.
  store.editDetails({
    approvalMode: 'oral',
    expenseType: '押金',
    actualExpenseType: '押金',
    confidentialNote: '无',
    account: ACCOUNT,
    payerCompany: '甲',
  });
  store.editSeal({ company: '甲', types: ['公章'], fileName: '合同', note: '无' });
  store.editTransfer({ category: '往来', payerCompany: '甲', payeeCompany: '乙' });
  // This step survives only for an invoice. For the other kinds withPlan puts the step of the plan
  // in its place, as the body test shows with 财务审核.
  store.edit({ attachments: [FILE], steps: [{ title: '审批', assigneeId: '3', dueAt: DUE }] });
  return store;
}

/**
 * An invoice keeps the steps its author chose; each other kind takes them from PLAN, due at DUE.
 */
const whole = ({ draft }: DraftStore) =>
  draft().form.kind === 'invoice' ? draft() : withPlan(draft(), PLAN, DUE);

/**
 * Amounts are typed text in yuan, held by centre key, so "60.1" here becomes 6010 cents in the
 * body.
 */
const share = (store: DraftStore, park: string, wangjing: string) => {
  store.setShared(true);
  store.edit({ shareInputs: { [PARK]: park, [WANGJING]: wangjing } });
};

/**
 * Replaces all cost months. Rows without a period share 2030-01 and one cost kind, so naming a
 * store twice produces the duplicate that one case needs.
 */
const allocate = (
  store: DraftStore,
  ...rows: [stadiumId: number | undefined, amount: string, period?: string][]
) =>
  store.edit({
    allocations: rows.map(([stadiumId, amount, period = '2030-01']) => ({
      stadiumId,
      amount,
      period,
      kind: 'rent',
    })),
  });

describe('the checks of a draft', () => {
  // Each row holds a kind, the expected message ("" for a pass) and the change. Some rows also fix
  // which check speaks first: with approval mode and account both missing, the approval mode is
  // reported, and a row with neither store nor valid month reports the month. Others sit just past
  // a limit: shares of 60 and 40.01 make 100.01 against 100, "1234 567" has 7 digits where 8 are
  // needed, and 29 February 2023 does not exist. Changes that need two calls wrap them in an
  // array; its value is ignored.
  test.each<[string, string, (store: DraftStore) => unknown]>([
    [
      'reimbursement',
      '请选择支付申请批准方式',
      (s) => s.editDetails({ approvalMode: undefined, account: undefined }),
    ],
    ['reimbursement', '请选择关联的本人已通过的支付申请', (s) => s.editDetails({ approvalMode: 'workflow' })],
    [
      'reimbursement',
      '报销付款金额不能超过批准支付申请金额 ¥90.00',
      (s) => s.editDetails({ approvalMode: 'workflow', approvedPaymentId: 9 }),
    ],
    ['reimbursement', '请逐个填写成本中心分摊金额', (s) => share(s, '100', '')],
    ['reimbursement', '成本中心分摊合计必须等于申请金额', (s) => share(s, '60', '40.01')],
    ['reimbursement', '请填写报销或付款事由', (s) => s.editForm({ content: ' ' })],
    [
      'reimbursement',
      '收款账户：请输入 8 至 32 位银行账号',
      (s) => s.editDetails({ account: { ...ACCOUNT, number: '1234 567' } }),
    ],
    ['reimbursement', '员工个人报销须提供发票附件', (s) => s.editDetails({ invoice: 'later' })],
    [
      'reimbursement',
      '',
      (s) => s.editDetails({ invoice: 'later', account: { ...ACCOUNT, type: 'company' } }),
    ],
    ['reimbursement', '', (s) => [share(s, '60', '40'), allocate(s, [1, '60'], [2, '40'])]],
    [
      'reimbursement',
      '费用月份金额与成本中心分摊不一致',
      (s) => [share(s, '60', '40'), allocate(s, [1, '40'], [2, '60'])],
    ],
    ['payment', '请选择付款类别', (s) => s.editDetails({ expenseType: '' })],
    ['payment', '请输入大于 0 的金额，最多两位小数', (s) => s.editForm({ amount: '0.00' })],
    ['payment', '请上传申请附件', (s) => s.edit({ attachments: [] })],
    ['payment', '费用归属第 1 项：请选择月份', (s) => allocate(s, [undefined, '100', '2024-13'])],
    ['payment', '费用归属第 2 项：请选择成本归属门店', (s) => allocate(s, [1, '50'], [3, '50'])],
    ['payment', '费用分摊合计必须等于申请金额', (s) => allocate(s, [1, '99.99'])],
    ['payment', '同一月份费用类别不能重复', (s) => allocate(s, [1, '50'], [1, '50'])],
    ['seal', '', (s) => s.editForm({ amount: 'x' })],
    ['seal', '盖章文件份数请填 1 至 10000 的整数', (s) => s.editSeal({ copies: 10_001 })],
    ['seal', '用印、调拨和开票不自动计入费用', (s) => allocate(s, [1, 'x'])],
    ['transfer', '', (s) => s.edit({ attachments: [] })],
    ['transfer', '请选择【收款】公司主体', (s) => s.editTransfer({ payeeCompany: '' })],
    [
      'transfer',
      '当前账号没有可归属的门店，请联系管理员分配门店范围后再提交',
      (s) => s.edit({ options: optionsWith({ defaultStadiumId: null }) }),
    ],
    ['invoice', '请填写开票对象', (s) => s.editForm({ payee: '' })],
    ['invoice', '审批人不能重复', (s) => s.edit({ steps: [...s.draft().steps, ...s.draft().steps] })],
    [
      'invoice',
      '请为「审批」选择截止时间',
      (s) => s.edit({ steps: [{ title: '审批', assigneeId: '3', dueAt: '2023-02-29 09:00' }] }),
    ],
  ])('%s: "%s"', (kind, message, change) => {
    const store = filled(kind);
    // The untouched draft must pass first, otherwise the message below could come from the fixture
    // and not from the change.
    expect(validateFinanceDraft(whole(store))).toBe('');
    change(store);
    expect(validateFinanceDraft(whole(store))).toBe(message);
  });

  // In the second row 店长 has no approver either, yet the words about the inactive approver must
  // appear. In the third, 店长 occurs twice but is named once, and the step that has an approver is
  // not named.
  test.each([
    [{ steps: [] }, '审批流程还没有加载出来'],
    [{ steps: [{ title: '店长' }, { ...STEP, inactive: true }] }, '「财务审核」预设的审批人已离职或停用'],
    [
      { steps: [{ title: '店长' }, STEP, { title: '行政', preset: true }, { title: '店长' }] },
      '审批流程未配置完整：店长、行政。',
    ],
    [{ steps: [STEP], inactiveCc: [{ id: 7 }] }, '预设抄送人已离职或停用'],
  ])('a plan that cannot be followed stops it: %j', (raw, words) => {
    const plan = parseFinancePlan(raw);
    // The draft check gives an empty string when it finds nothing, so the plan's own check is
    // asked only then. One of the two has to stop the plan.
    expect(validateFinanceDraft(withPlan(filled().draft(), plan, DUE)) || financeFlowError(plan)).toContain(
      words,
    );
  });
});

describe('the body', () => {
  // The trip through JSON drops keys whose value is undefined, so the tests see what is really
  // sent.
  const sent = (store: DraftStore) => JSON.parse(JSON.stringify(financeDocumentBody(whole(store))));

  test('of a reimbursement carries cents, a clean account, and only the copies that were added', () => {
    const store = filled();
    share(store, '60.1', '39.9');
    allocate(store, [1, '60.1'], [2, '39.9']);
    // Of 8, 7 and 8 only one 8 remains: the repeat goes, and 7 is in the plan already. The
    // approved payment is set although the approval mode is oral, so it must not be sent.
    store.editDetails({ ccIds: [8, 7, 8], approvedPaymentId: 9 });
    const body = sent(store);
    expect(body).toMatchObject({
      stadiumId: 1,
      amount: 10_000,
      content: '事由',
      steps: [{ title: '财务审核', assigneeId: 3, dueAt: '2030-03-10T06:37:00.000Z' }],
      allocations: [
        { stadiumId: 1, amount: 6010 },
        { stadiumId: 2, amount: 3990 },
      ],
      details: {
        department: '销售部',
        ccIds: [8],
        shares: [
          { key: PARK, amount: 6010 },
          { key: WANGJING, amount: 3990 },
        ],
        account: { name: '郑凯', number: '621483010051' },
      },
    });
    // Seal and transfer were filled in, but they belong to other kinds.
    for (const name of ['approvedPaymentId', 'seal', 'transfer', 'paymentMethod']) {
      expect(body.details).not.toHaveProperty(name);
    }
  });

  test('of the other kinds holds only what they ask for', () => {
    const transfer = filled('transfer');
    // The content is sent at its full 250 characters, while the transfer's summary made from it
    // stops at 200.
    transfer.editForm({ content: '长'.repeat(250) });
    // A centre of store 2 is forced in, yet the body must list no centres and stay with the
    // default store, 1.
    transfer.editDetails({ costCenters: [{ key: WANGJING, name: '望京', stadiumId: 2 }] });
    expect(sent(transfer)).toMatchObject({
      stadiumId: 1,
      content: '长'.repeat(250),
      details: { costCenters: [], transfer: { summary: '长'.repeat(200) } },
    });
    // Both a payee and ¥100 were entered. A seal request drops both, a payment keeps the amount as
    // 10,000 cents, and a reimbursement drops title and payee.
    expect(sent(filled('seal'))).toMatchObject({ title: '标题', payee: '', amount: 0 });
    expect(sent(filled('payment'))).toMatchObject({ title: '标题', payee: '', amount: 10_000 });
    expect(sent(filled('payment')).details).not.toHaveProperty('account');
    expect(sent(filled())).toMatchObject({ title: '', payee: '' });
    expect(sent(filled('invoice'))).toMatchObject({ title: '标题', payee: '对象' });
    expect(sent(filled('invoice'))).not.toHaveProperty('details');
  });
});

describe('a draft', () => {
  // Each row gives the parameters, the options, whether the user manages, and part of the
  // resulting draft. Kinds and channels the user may not have fall back to reimbursement and
  // standard. "constructor" is there because plain objects inherit that key, so a careless lookup
  // would take it for a kind. An invoice takes the current store, 2, unless only store 1 is
  // offered.
  test.each<[DraftParams, object, boolean, object]>([
    [
      { kind: 'constructor' },
      {},
      true,
      { form: { kind: 'reimbursement' }, details: { group: '其他', region: '东区' } },
    ],
    [{ channel: 'all' }, {}, true, { details: { channel: 'standard', department: '销售部' } }],
    [
      { channel: 'all' },
      { canAllChannel: true },
      true,
      { details: { channel: 'all', group: '职能', department: '财务部' } },
    ],
    [{ kind: 'transfer' }, {}, true, { form: { kind: 'reimbursement' } }],
    [
      { kind: 'transfer' },
      { canTransfer: true },
      true,
      { form: { kind: 'transfer' }, details: { group: '职能' } },
    ],
    [{ kind: 'invoice' }, {}, false, { form: { kind: 'reimbursement' }, steps: [] }],
    [{ kind: 'invoice' }, {}, true, { form: { stadiumId: '2' } }],
    [{ kind: 'invoice' }, { stadiums: STORES.slice(0, 1) }, true, { form: { stadiumId: '1' } }],
  ])('opened with %j takes the defaults of %j', (params, options, manages, expected) => {
    expect(opened(params, options, manages).draft()).toMatchObject(expected);
  });

  test('is booked to the store of a centre that was picked before the stores were known', () => {
    // No options yet, so the centre picked below cannot have a store at that moment.
    const store = createDraftStore({ kind: 'payment' });
    store.rescope({ group: '其他' });
    store.pickCenters([WANGJING]);
    // Default and current store are both 1 here; the expected 2 can only come from linking the
    // picked centre once the stores arrive.
    store.takeOptions(optionsWith(), { manages: false, stadiumId: 1 });
    expect(financeDocumentBody(store.draft()).stadiumId).toBe(2);
  });

  test('keeps its choices when the options come again', () => {
    const store = opened({});
    store.rescope({ group: 'Quennel' });
    // The options name another default group, which must not overwrite the choice already made.
    store.takeOptions(optionsWith(), { manages: true, stadiumId: 1 });
    expect(store.draft().details.group).toBe('Quennel');
  });

  test('drops the people who do not belong to its new store', () => {
    const store = opened({ kind: 'invoice' }, {}, true);
    store.editDetails({ ccIds: [3, 4] });
    store.edit({ steps: ['3', '4'].map((assigneeId) => ({ title: '复核', assigneeId, dueAt: '' })) });
    // Person 3 is gone. The copy is removed from its list, but the step stays with an empty
    // assignee, so the chain keeps its length and order.
    store.takeApprovers([{ id: 4, name: '李婉' }]);
    const { details, steps } = store.draft();
    expect([details.ccIds, steps.map(({ assigneeId }) => assigneeId)]).toEqual([[4], ['', '4']]);
  });

  test('keeps its cost months in step with its cost centres', () => {
    const store = filled();
    allocate(store, [1, '60'], [2, '40']);
    // Store 1 is no longer covered, so its row loses the store but is kept, to be assigned again.
    store.pickCenters([WANGJING]);
    expect(store.draft().allocations.map(({ stadiumId }) => stadiumId)).toEqual([undefined, 2]);
    // As soon as a picked centre has no store, the cost months are emptied.
    store.pickCenters([WANGJING, NO_STORE]);
    expect(store.draft().allocations).toEqual([]);
  });
});

describe('the scope', () => {
  // Rows hold a project, a region, store names and the centres expected to have a store, by id.
  // They cover an alias (中关村 for 海淀), two equally good stores that link to nothing, a name with
  // two sports that links to the first, and stores of another project that are passed over.
  test.each([
    ['Halvesk', '西北区', ['晨光（中关村店）'], { 海淀: 1 }],
    ['Halvesk', '东区', ['望京羽毛球', '望京网球', '四惠体能'], { 望京: 2, '四惠-体能': 3 }],
    ['Halvesk', '东区', ['望京网球一店', '望京网球二店', '国贸学练', 'Quennel 常营'], {}],
    ['Halvesk', '东区', ['四惠网球体能馆'], { '四惠-网球': 1 }],
    ['学练', '学练', ['望京网球', '望京学练'], { 望京: 2 }],
    ['Quennel', 'Quennel', ['顺义网球', 'Quennel 顺义'], { 'Quennel 网球俱乐部（顺义）': 2 }],
  ])('%s, %s links %j', (project, region, names, links) => {
    const scope = { group: project === 'Quennel' ? project : '其他', channel: 'standard', project, region };
    // Centres without a store are filtered out, so the exact comparison also proves that no
    // further centre was linked.
    const linked = financeCostCenterOptions(scope, storesNamed(...names)).filter(
      ({ stadiumId }) => stadiumId,
    );
    expect(Object.fromEntries(linked.map(({ name, stadiumId }) => [name, stadiumId]))).toEqual(links);
  });

  const standard = { ...newFinanceDetails(), costCenters: [{ key: 'department:财务', name: '财务' }] };
  // Changing one part of the scope must pull the rest along: centres outside the new scope go, a
  // region with a single centre has it picked, and leaving the all-channel scope resets channel
  // and department.
  test.each([
    [standard, { group: '其他' }, { project: 'Halvesk', region: '东区', costCenters: [] }],
    [standard, { group: '其他', project: '瑜伽' }, { region: '瑜伽', costCenters: [{ name: '瑜伽-北京' }] }],
    [standard, { group: '其他', region: '客服中台' }, { costCenters: [{ key: 'department:客服中台' }] }],
    [standard, { group: 'Quennel' }, { project: 'Quennel', costCenters: standard.costCenters }],
    [detailsForKind('reimbursement', '', 'all'), { group: '其他' }, { channel: 'standard', department: '' }],
  ])('is brought back into line (%#)', (details, patch, expected) => {
    expect(rescopeFinanceDetails(details, patch, STORES)).toMatchObject(expected);
  });

  // 西北区一店 also contains 北区, so a first-match search could return the wrong region.
  test('a name belongs to the longest region that it contains', () => {
    expect(['西北区一店', '北区', '总部', ''].map(financeRegionOf)).toEqual([
      '西北区',
      '北区',
      undefined,
      undefined,
    ]);
  });
});

test('deadlines are written and read in China time', () => {
  // 16:30 UTC on 31 January is 00:30 on 1 February in China; seven days later gives 8 February,
  // with the seconds dropped.
  expect(financeDefaultDue(Date.parse('2024-01-31T16:30:15Z'))).toBe('2024-02-08 00:30');
  // 29 February exists in 2024. Hour 24 and an hour of one digit are refused with null.
  expect(['2024-02-29 09:00', '2024-01-01 24:00', '2024-01-01 9:00'].map(financeDueIso)).toEqual([
    '2024-02-29T01:00:00.000Z',
    null,
    null,
  ]);
});

// The third argument is today. 14:37 moves unchanged to the 12th, but becomes 23:59 when the
// chosen day is today.
test('a deadline keeps its time of day on another day, and has all of today', () => {
  expect(dueOnDay(DUE, '2030-03-12', '2030-03-11')).toBe('2030-03-12 14:37');
  expect(dueOnDay(DUE, '2030-03-11', '2030-03-11')).toBe('2030-03-11 23:59');
});

test('accounts that are the same once cleaned are one choice', () => {
  const same = { ...ACCOUNT, name: '郑凯', number: '621483010051' };
  const other = { ...ACCOUNT, note: '字'.repeat(21) };
  // The first account equals the current one once its spaces are gone, and the current one is what
  // remains. The other differs by its note, so it stays a separate choice even though that note is
  // a character too long.
  expect(financeAccountChoices([ACCOUNT, other], same).map(({ account }) => account)).toEqual([same, other]);
  expect([same, other].map(financeAccountError)).toEqual(['', '收款账户备注最多 20 个字']);
});
