/*
 * Checks the money and fallback rules behind selling a card, topping one up and paying for it,
 * with plain function calls and no screen. Typed amounts are strings in yuan, while records and
 * request bodies hold whole cents, so many rows also test that conversion. Selling rows pass
 * through the parser and the default form before they are validated or turned into a body. Later
 * groups walk from store to card item, then cover top-up drafts, payment ways, discounts and the
 * payment deadline. Faults are compared as the exact text staff read, so rewording a message
 * breaks its row.
 */
import { parseCardItem, parseCardPackage } from '@/lib/work/cards/types';

import { orderCountdownText } from '../rules';
import {
  cardCheckoutSelection,
  cardPayDiscountError,
  cardPaymentOptions,
  payDeadline,
  payWindowMinutes,
  type DiscountMode,
} from './checkoutRules';
import {
  buildSellBody,
  cardSellDefaults,
  toggleCustomize,
  validateCardSell,
  type CardSellForm,
} from './pricing';
import { saleStores, shelfOf, type ShelfChoice, type Workplace } from './shelf';
import { topUpBody, validateTopUp, type TopUpDraft } from './topUp';

/**
 * The guide price less the lowest price leaves 29900 - 19900 = 10000 cents to give away, which is
 * why a reduction of 100 passes below and 100.01 fails.
 */
const USES = { itemType: 1, category: 2, faceWorth: 10, guidePrice: 29900, salesPrice: 19900, giveWorth: 2 };
/**
 * Worth is in cents here, so the largest gift of 5000 is 50 yuan. At 90 cents for each yuan of
 * worth, 500 yuan may not go below 450. Without a guide price no reduction is accepted.
 */
const VALUE = { itemType: 2, faceWorth: 50000, salesPrice: 50000, giveWorth: 5000, unitPrice: 90 };
const DAYS = { itemType: 3, faceWorth: 30, salesPrice: 69900 };
const custom = { customize: true };

/**
 * Typed fields are laid over the defaults of the parsed item, so a row names only what it changes.
 * Raw fields come after allowCustomize and can switch it off. The result is a tuple because the
 * tests spread it as the first two arguments.
 */
function sale(raw: object, typed: Partial<CardSellForm>) {
  const item = parseCardItem({ id: 5, name: '次卡', allowCustomize: true, ...raw });
  return [item, { ...cardSellDefaults(item), ...typed }] as const;
}

describe('selling', () => {
  // The rows with a reduction of 'x' fix the order of the checks: a bad gift or a missing opening
  // date is reported before the bad reduction. The 1.1 yuan row sits exactly on its floor, 1.1 ×
  // 0.90 = 0.99, and must pass. A validity of 1.5 days is a fault for USES but is ignored for
  // DAYS, whose worth is itself the number of days.
  test.each<[object, Partial<CardSellForm>, string]>([
    [USES, { reduce: ' 100 ', giveWorth: '2' }, ''],
    [USES, { reduce: '100.01' }, '优惠金额错误，最多优惠 ¥100.00（最低售价 ¥199.00）'],
    [USES, { reduce: '12.345' }, '优惠金额错误，请填写数字，最多两位小数'],
    [USES, { giveWorth: '2.5', reduce: 'x' }, '超出最大赠送量，最多赠送 2 次'],
    [USES, { openMethod: 3, reduce: 'x' }, '请选择自动开卡日期'],
    [VALUE, { reduce: '1' }, '优惠金额错误，该卡项没有设置最低价，不能优惠'],
    [VALUE, { giveWorth: '50.01' }, '超出最大赠送量，最多赠送 50 元'],
    [VALUE, { giveWorth: '50.001' }, '最大赠送不能小于0，请填写数字'],
    [VALUE, { ...custom, customPrice: '450' }, ''],
    [VALUE, { ...custom, customPrice: '449' }, '价格错误，每元不能低于 ¥0.90'],
    [VALUE, { ...custom, customWorth: '1.1', customPrice: '0.99' }, ''],
    [VALUE, { ...custom, customWorth: '0' }, '购买量错误，请填写大于 0 的储值量'],
    [USES, { ...custom, customPrice: '' }, '价格错误，请填写大于 0 的价格'],
    [{ ...USES, unitPrice: 2500 }, { ...custom, customPrice: '198' }, '价格错误，不能低于最低售价 ¥199.00'],
    [USES, { ...custom, validDays: '1.5' }, '有效期请填写整数天数，0 表示不限期'],
    [DAYS, { ...custom, validDays: '1.5' }, ''],
  ])('%j typed as %j: %p', (raw, typed, fault) => expect(validateCardSell(...sale(raw, typed))).toBe(fault));

  // A gift of 19.9 on an amount card is sent as 1990 cents. Custom terms drop the gift and derive
  // the reduction from the price: 29900 - 25000 = 4900. A custom price of 800 on the 699 card
  // gives a reduction of 0, not a negative one. The last row shows that asking for custom terms
  // has no effect when the item does not allow them.
  test.each<[object, Partial<CardSellForm>, object]>([
    [
      VALUE,
      { giveWorth: '19.9', stadiumLimit: [3] },
      { reduceAmount: 0, giveWorth: 1990, stadiumLimit: [3] },
    ],
    [{ ...USES, stadiumLimit: [1] }, { reduce: '12.5' }, { reduceAmount: 1250, giveWorth: 0 }],
    [
      USES,
      {
        ...custom,
        customWorth: '12',
        customPrice: '250',
        validDays: '0',
        cardName: ' 亲子卡 ',
        giveWorth: '2',
      },
      {
        customWorth: 12,
        salesAmount: 25000,
        reduceAmount: 4900,
        giveWorth: 0,
        cardName: '亲子卡',
        validDays: 0,
      },
    ],
    [
      DAYS,
      { ...custom, customPrice: '800', openMethod: 3, delayOpenAt: '2030-01-02' },
      {
        customWorth: 30,
        salesAmount: 80000,
        reduceAmount: 0,
        giveWorth: 0,
        openMethod: 3,
        delayOpenAt: '2030-01-02',
      },
    ],
    [{ ...USES, allowCustomize: false }, custom, { reduceAmount: 0, giveWorth: 0 }],
  ])('%j typed as %j is sent with %j', (raw, typed, terms) => {
    // An advisor of 0 and a blank remark count as nothing chosen, so neither appears in the
    // expected body, while an untried coach is sent as an explicit null.
    const context = { memberId: 7, stadiumId: 1, advisorId: 0, untriedCoach: true, remark: ' ' };
    const always = {
      requireContract: true,
      memberId: 7,
      stadiumId: 1,
      cardTypeId: 5,
      openMethod: 2,
      coachId: null,
    };
    // The strict comparison tells a missing key from one set to undefined, so a field that does
    // not apply must be left out of the body altogether.
    expect(buildSellBody(...sale(raw, typed), context)).toStrictEqual({ ...always, ...terms });
  });

  test('going custom keeps the stores and the opening, and nothing else that was typed', () => {
    const kept = { stadiumLimit: [3], openMethod: 1 };
    const [item, form] = sale(USES, { ...kept, reduce: '50', customPrice: '1' });
    // Only the listed keys are compared. The reduction of 50 is cleared, and the typed price of 1
    // gives way to the guide price, 29900 cents shown as 299.
    expect(toggleCustomize(item, form, true)).toMatchObject({
      ...kept,
      ...custom,
      reduce: '',
      customPrice: '299',
    });
  });
});

const storeOf = (id: number, more = {}) => ({
  id,
  name: '',
  status: 1,
  regionId: 1,
  projectTypeId: null,
  ...more,
});

describe('choosing a card', () => {
  const place: Workplace = {
    stadiums: [1, 2, 3].map((id) => storeOf(id)),
    portal: 'sales',
    activeId: 3,
    homeId: 2,
  };

  // Store 2 is the home store, so it leads the list and sells by default. With only 1 and 3
  // allowed, the chosen 2 and the home 2 both drop out, and the active store 3 wins over 1, though
  // 1 is listed first. A list holding just 0 is not empty, so it shuts out every store.
  test.each<[Partial<Workplace>, number | null, number[], number | undefined]>([
    [{}, null, [2, 1, 3], 2],
    [{}, 1, [2, 1, 3], 1],
    [{ allowedIds: [1, 3] }, 2, [1, 3], 3],
    [{ portal: 'store' }, 1, [3], 3],
    [{ allowedIds: [0] }, null, [], undefined],
  ])('at %j, with store %p chosen, %j are offered and %p sells', (where, chosenId, offered, selling) => {
    const { options, store } = saleStores({ ...place, ...where }, chosenId);
    expect([options.map(({ id }) => id), store?.id]).toEqual([offered, selling]);
  });

  // Item 11 names region 2 but lies in package 10, which has no region, so it must still be
  // offered in region 1. Package 30 belongs to region 2 and takes item 31 out of reach with it.
  // Items 41 and 51 lie in no package.
  const catalogue = {
    projects: [1, 2].map((id) => ({ id, name: `项目${id}`, status: 1 })),
    packages: [
      { id: 10, category: 1, projectTypeId: 1 },
      { id: 20, category: 1, projectTypeId: 2 },
      { id: 30, category: 2, projectTypeId: 1, regionId: 2 },
    ].map(parseCardPackage),
    items: [
      { id: 11, category: 1, packageId: 10, regionId: 2 },
      { id: 12, category: 1, packageId: 10 },
      { id: 21, category: 1, packageId: 20 },
      { id: 31, category: 2, packageId: 30 },
      { id: 41, category: 1, projectTypeId: 1 },
      { id: 51, category: 2 },
    ].map(parseCardItem),
  };

  // Each path reads category, project, package, item. A project of 0 means the item has none, and
  // a package of 0 is the group of items outside the packages.
  test.each<[string, object, ShelfChoice, unknown[]]>([
    ['the first of each level, in the region of its package', {}, { category: 1 }, [1, 1, 10, 11]],
    ['what was tapped', {}, { category: 1, packageId: 10, itemId: 12 }, [1, 1, 10, 12]],
    [
      'no item of another project',
      {},
      { category: 1, projectId: 2, packageId: 10, itemId: 12 },
      [1, 2, 20, 21],
    ],
    ['an item outside the packages', {}, { category: 1, packageId: 0 }, [1, 1, 0, 41]],
    ["the store's own project", { projectTypeId: 2 }, { category: 1, projectId: 1 }, [1, 2, 20, 21]],
    [
      'the first category that the store sells',
      { cardCategories: [2] },
      { category: 1 },
      [2, 0, undefined, 51],
    ],
    [
      'nothing in a store that sells none',
      { cardCategories: [] },
      { category: 1 },
      [null, null, undefined, undefined],
    ],
  ])('it comes to %s', (_, store, choice, path) => {
    const { category, projectId, chosenPackage, item } = shelfOf(catalogue, storeOf(1, store), choice);
    expect([category, projectId, chosenPackage?.id, item?.id]).toEqual(path);
  });
});

const WECHAT = { id: 1, name: '微信', channel: 'wechat' };
const CASH = { id: 2, name: '现金', channel: 'cash' };
const BANK = { id: 3, name: '转账', channel: 'bank' };
const BARRED = { id: 4, name: 'POS', channel: 'pos', status: 3 };
const WAYS = [WECHAT, CASH, BANK, BARRED];

describe('topping up', () => {
  // A bank transfer without a screenshot, which the sales portal refuses and the store portal
  // accepts. The spaces around the serial are there to be trimmed.
  const draft: TopUpDraft = {
    amount: '100',
    gift: '',
    type: BANK,
    serial: ' T1 ',
    sellerId: null,
    remark: '',
    images: [],
  };

  test.each<[Partial<TopUpDraft>, 'sales' | 'store', string | undefined]>([
    [{ amount: '' }, 'store', '请填写充值金额'],
    [{ amount: '十' }, 'store', '请填写充值金额'],
    [{ gift: '-5' }, 'store', '赠送金额错误'],
    [{ type: null }, 'store', '请选择收款方式'],
    [{}, 'sales', '请上传到账截图'],
    [{ type: CASH }, 'sales', undefined],
    [{}, 'store', undefined],
  ])('%j in the %s portal: %p', (typed, portal, fault) =>
    expect(validateTopUp({ ...draft, ...typed }, portal)?.[0]).toBe(fault),
  );

  test('the amount is rounded to cents, and cash takes no serial along', () => {
    // This looser comparison ignores keys set to undefined, such as the serial that cash does not
    // carry.
    expect(topUpBody(9, { ...draft, amount: '12.345', gift: '0.1', type: CASH })).toEqual({
      cardId: 9,
      amount: 1235,
      giftAmount: 10,
      paymentTypeId: 2,
    });
    expect(topUpBody(9, draft).providerTxnId).toBe('T1');
    // The barred way is left out, and so is the online one, since a top-up records money that has
    // already come in.
    expect(cardPaymentOptions(WAYS, 'recharge')).toEqual([CASH, BANK]);
  });
});

describe('the checkout', () => {
  // With nothing due no way is selected, yet the check may go ahead. An order in status 2 can no
  // longer be checked, although its bank transfer still asks for a voucher.
  test.each([
    [1, 100, WECHAT, { selected: 1, online: true, canCheck: true, voucherRequired: false }],
    [1, 100, CASH, { selected: 2, online: false, canCheck: true, voucherRequired: false }],
    [2, 100, BANK, { selected: 3, online: false, canCheck: false, voucherRequired: true }],
    [1, 100, BARRED, { online: false, canCheck: false, voucherRequired: false }],
    [1, 0, BANK, { online: false, canCheck: true, voucherRequired: false }],
  ])('an order in status %p for %p cents, by %j', (status, cashAmount, way, selection) =>
    expect(cardCheckoutSelection({ status, cashAmount }, WAYS, way.id)).toEqual(selection),
  );

  // From 1000 yuan down to a floor of 800 there are 200 to give. A reduction of 250 breaks the
  // floor, while 1000 would leave nothing to pay and gets its own message. A rate is the
  // percentage collected, so 100 is the upper limit.
  test.each<[DiscountMode, string, string]>([
    ['reduce', '200', ''],
    ['reduce', '250', '这张卡的成交价不能低于 800.00元，最多再优惠 200.00元'],
    ['reduce', '1000', '优惠金额要小于应收 1,000.00元'],
    ['reduce', '0', '请输入优惠金额'],
    ['rate', '100', ''],
    ['rate', '101', '折扣请填 1 到 100 之间的数（按百分之几收款）'],
  ])('%s %s: %p', (mode, typed, fault) =>
    expect(cardPayDiscountError(mode, typed, { baseAmount: 100000, minAmount: 80000 })).toBe(fault),
  );

  // The fixed offset keeps the results the same in whatever time zone the tests run.
  const at = (clock: string) => `2030-01-02T${clock}+08:00`;

  // The clock stands at 10:59:30. Without an expiry the hour ends at 11:00:00, leaving 30 seconds.
  // An expiry before the creation falls back to 60 minutes for the window, but the order still
  // counts as expired.
  test.each([
    [at('10:00:00'), '', 60, '00:00:30'],
    [at('10:00:00'), at('10:30:00'), 30, '订单已经过期'],
    [at('10:00:00'), at('09:00:00'), 60, '订单已经过期'],
    ['', '', 60, ''],
  ])('made at %p and expiring at %p, it has %p minutes', (createdAt, expiresAt, minutes, left) => {
    expect(payWindowMinutes(createdAt, expiresAt)).toBe(minutes);
    expect(orderCountdownText(payDeadline(createdAt, expiresAt), Date.parse(at('10:59:30')))).toBe(left);
  });
});
