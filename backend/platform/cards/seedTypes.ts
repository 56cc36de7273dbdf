/*
 * Fills the catalogue of card types, store by store. Each call to `sell` adds one type, completes
 * it with defaults and then attaches its sizes, turning their prices from yuan into cents on the
 * way. Types that other seeds refer to get a fixed id from `CARD_TYPE`; the rest take the one they
 * are given when added.
 */
import { STORE } from '../../core/cast.ts';
import { cardPicture } from '../../core/pictures.ts';
import { MEMBERSHIP_CONTRACT, SAFETY_NOTICE } from '../esign/templates.ts';
import { CARD_TYPE } from './cast.ts';
import { cardTypes, CATEGORY, ITEM_TYPE, type CardType } from './records.ts';

const { training, court, play, general } = CATEGORY;
const { count, value, days } = ITEM_TYPE;

/**
 * Picture numbers for `cardPicture`; the type of `sell`'s second parameter comes from these keys,
 * so a misspelt name fails to compile.
 */
const FACE = { ball: 0, gold: 1, court: 2, rings: 3, sunrise: 4, waves: 5, track: 6, shuttle: 7 };

/** Prices and stored value in yuan. */
type Size = [name: string, worth: number, price: number, validDays: number, listPrice?: number];

/**
 * The four required fields are those for which `sell` has no default. Any other field given here,
 * `id` included, replaces the default.
 */
type Draft = Pick<CardType, 'storeId' | 'name' | 'category' | 'itemType'> & Partial<CardType>;

/**
 * Items are attached after adding because their ids are built from the type's id, which may not be
 * known before. The second size of a type with id 12 becomes 1202; ids stay distinct up to 99
 * sizes per type.
 */
function sell(draft: Draft, face: keyof typeof FACE, ...sizes: Size[]) {
  const type = cardTypes.add({
    image: cardPicture(FACE[face]),
    onSale: true,
    items: [],
    contracts: [],
    storeIds: null,
    dailyLimit: 0,
    weeklyLimit: 0,
    monthlyLimit: 0,
    useCovers: 0,
    privilege: null,
    ...draft,
  });
  // Worth is multiplied only for value cards: 2,100 yuan becomes 210,000 cents, while 12 lessons
  // stay 12. Without a list price, the sales price serves as both.
  type.items = sizes.map(([name, worth, price, validDays, listPrice = price], index) => ({
    id: type.id * 100 + index + 1,
    name,
    worth: type.itemType === value ? worth * 100 : worth,
    price: price * 100,
    listPrice: listPrice * 100,
    validDays,
  }));
}

// prettier-ignore
export function seedCardTypes(): void {
  const { chaoyang, haidian, wangjing, xuhui, fengtai, tongzhou } = STORE;

  // The worth includes the bonus, so 2,000 yuan paid gives 2,100 to spend.
  sell({ id: CARD_TYPE.courtValue, storeId: chaoyang, name: '订场储值卡', category: court, itemType: value }, 'gold',
    ['充 2000 送 100', 2100, 2000, 365], ['充 5000 送 400', 5400, 5000, 730], ['充 10000 送 1000', 11000, 10000, 730]);
  // Larger sizes cost less per lesson: 2,160 / 12 is 180 yuan, 9,600 / 60 is 160.
  sell({ id: CARD_TYPE.lessons, storeId: chaoyang, name: '网球课时卡', category: training, itemType: count }, 'court',
    ['12 课时', 12, 2160, 180, 2400], ['24 课时', 24, 4080, 365, 4800], ['60 课时', 60, 9600, 540, 12000]);
  // Listing a store limits the card to it, whereas the default null makes a card good at every
  // store of the same business. `useCovers` is stored as written, without the conversion that
  // sizes get.
  sell({ id: CARD_TYPE.courtUses, storeId: chaoyang, name: '订场次卡', category: court, itemType: count, storeIds: [chaoyang], useCovers: 20_000 }, 'ball',
    ['10 次', 10, 1380, 180, 1600], ['20 次', 20, 2560, 365, 3200]);
  sell({ id: CARD_TYPE.playUses, storeId: chaoyang, name: '畅打次卡', category: play, itemType: count }, 'track',
    ['10 次', 10, 680, 180, 800], ['30 次', 30, 1860, 365, 2400]);
  // For a card counted in days, the worth sets how long it lasts, not `validDays`; the two are
  // kept equal here.
  sell({ id: CARD_TYPE.playMonths, storeId: chaoyang, name: '畅打时段卡', category: play, itemType: days, dailyLimit: 1, weeklyLimit: 4 }, 'sunrise',
    ['月卡', 30, 699, 30], ['季卡', 90, 1799, 90, 2097]);
  // Zero valid days means that the card never runs out. Amounts inside a privilege, such as
  // `fixedPrice`, are not converted either.
  sell({ id: CARD_TYPE.gold, storeId: chaoyang, name: '晨光金卡', category: general, itemType: value,
    privilege: { space: { discount: 85 }, edu: { discount: 90 }, play: { fixedPrice: 5000 }, shop: { discount: 95 } } }, 'rings',
    ['储值 3000 元', 3000, 3000, 0], ['储值 8000 元', 8000, 8000, 0]);
  // Members cannot order a type that is off sale, but the seed can, because the check sits in the
  // buying route.
  sell({ id: CARD_TYPE.summer, storeId: chaoyang, name: '夜场体验月卡', category: court, itemType: days, dailyLimit: 1, onSale: false }, 'waves',
    ['30 天', 30, 599, 30]);

  // Shared by several types; the one with two contracts spreads it into a new array, so the others
  // keep just one.
  const contracts = [MEMBERSHIP_CONTRACT];
  sell({ id: CARD_TYPE.withContract, storeId: haidian, name: '黄金时段次卡', category: court, itemType: count, useCovers: 24_000, contracts }, 'ball',
    ['10 次', 10, 1680, 180, 2000], ['25 次', 25, 3900, 365, 5000]);
  sell({ id: CARD_TYPE.withTwoContracts, storeId: haidian, name: '网球精品课时卡', category: training, itemType: count, contracts: [...contracts, SAFETY_NOTICE] }, 'court',
    ['10 课时', 10, 3600, 180, 4000], ['30 课时', 30, 9900, 365, 12000]);
  sell({ id: CARD_TYPE.haidianValue, storeId: haidian, name: '中关村银卡', category: general, itemType: value, storeIds: [haidian], contracts,
    privilege: { space: { discount: 90 }, shop: { discount: 95 } } }, 'waves',
    ['储值 1000 元', 1000, 1000, 365]);
  // No id is passed from here on, so these types cannot be looked up through `CARD_TYPE`.
  sell({ storeId: haidian, name: '午间畅打月卡', category: play, itemType: days, dailyLimit: 1, contracts }, 'sunrise', ['30 天', 30, 499, 30, 599]);

  sell({ storeId: wangjing, name: '羽毛球场次卡', category: court, itemType: count, storeIds: [wangjing], useCovers: 10_000 }, 'shuttle',
    ['10 次', 10, 680, 180, 800], ['30 次', 30, 1860, 365, 2400]);
  sell({ storeId: wangjing, name: '羽毛球小班课时卡', category: training, itemType: count }, 'court', ['16 课时', 16, 1920, 180, 2240]);
  sell({ storeId: xuhui, name: '滨江储值卡', category: general, itemType: value }, 'waves', ['充 3000 送 200', 3200, 3000, 730]);
  sell({ storeId: fengtai, name: '飞羽储值卡', category: general, itemType: value }, 'shuttle',
    ['充 500 送 30', 530, 500, 365], ['充 2000 送 200', 2200, 2000, 730]);
  sell({ storeId: fengtai, name: '青少年羽毛球课时卡', category: training, itemType: count }, 'court', ['20 课时', 20, 2200, 240, 2600]);
  sell({ storeId: tongzhou, name: '篮球畅打月卡', category: play, itemType: days, dailyLimit: 1 }, 'track', ['30 天', 30, 299, 30, 399]);
}
