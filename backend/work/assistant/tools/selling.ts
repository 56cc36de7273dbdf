/*
 * Prepares the sale of one card and returns it for confirmation; no order is made until carryOut
 * runs. Buyer, store and offer are settled in that order, and whatever stays unclear is asked
 * about or refused. Members and leads are brought into one shape, so the sale itself need not tell
 * them apart.
 */
import { refuse } from '../../../core/refusal.ts';
import type { Store } from '../../../core/stores.ts';
import { cardTypes } from '../../../platform/cards/records.ts';
import { itemNameOf } from '../../cards/catalogue.ts';
import { checkBuyer } from '../../checkout/sale/selling.ts';
import { requireSeller } from '../../checkout/sale/subject.ts';
import { phoneOf } from '../../members/records.ts';
import type { Desk } from '../Desk.ts';
import { personIn, PHONE } from '../hearing.ts';
import type { Tool } from '../records.ts';
import { branchOf, money, paragraphs, table } from '../writing.ts';
import { leadsCalled, whichOne } from './leads.ts';
import { membersCalled } from './members.ts';

/**
 * Covers 「给王芳办…」 and 「王芳想办…」. 帮我 is excluded because there it is the asker who wants help, not the
 * buyer's name.
 */
const BUYER = /(?:给|为|帮(?!我))(.+?)[办开买]|^(.{2,4}?)[想要]+[办开买]/;
/**
 * Sent as the opening method; the summary tells the asker the same in words, so the two must
 * change together.
 */
const OPENS_AT_FIRST_USE = 2;

interface Buyer {
  name: string;
  phone: string;
  storeId: number | null;
  /** A lead gets a member file only with the sale. */
  fileId(desk: Desk): number;
}

function buyersCalled(desk: Desk, who: string): Buyer[] {
  const files = membersCalled(desk, who);
  // Checked only once the buyer is certain; with several matches the caller asks for a phone
  // number first.
  if (files.length === 1) files.forEach(checkBuyer);
  if (files.length > 0) {
    return files.map((file) => ({ ...file, phone: phoneOf(file), fileId: () => file.id }));
  }
  // Leads are searched only when no member file matches.
  return leadsCalled(desk, who).map((lead) => ({
    ...lead,
    storeId: lead.stadiumId,
    fileId: (at) => at.post<{ id: number }>('/api/crm/customers/:id/prepare-card', { id: lead.id }).id,
  }));
}

/**
 * Makes one offer of each item of the card types on sale here. The item's own name is kept as the
 * size before the full name replaces it.
 */
const offersAt = (store: Store) =>
  cardTypes
    .where(({ storeId, onSale }) => onSale && storeId === store.id)
    .flatMap((type) =>
      type.items.map((item) => ({ ...item, size: item.name, name: itemNameOf(type, item) })),
    );

/** How many pairs of signs in a card's name the words hold too. */
function likeness(name: string, words: string): number {
  // Digits are left out because the size is compared separately. For 私教次卡 and the words 「办私教卡」
  // only the pair 私教 is found, which gives 1.
  const signs = [...name.replace(/[\d\s]/g, '')];
  return new Set(signs.map((sign, at) => sign + signs[at + 1]).filter((pair) => words.includes(pair))).size;
}

/** The offers that are named best and, of those, the ones of the size that is asked for. */
function offersNamed(store: Store, words: string) {
  const offers = offersAt(store);
  // If no name resembles the words, the best score is 0 and every offer counts as named. With no
  // offers at all the list stays empty, which the caller refuses.
  const best = Math.max(...offers.map(({ name }) => likeness(name, words)));
  const named = offers.filter(({ name }) => likeness(name, words) === best);
  // 「1张」 says how many cards, not which size, so 「1张10次卡」 asks for 10. Without a number, all the
  // named offers fit.
  const amount = /\d+/.exec(words.replace(/1\s*张/, ''))?.[0];
  return { named, fitting: named.filter(({ size }) => !amount || /\d+/.exec(size)?.[0] === amount) };
}

export const sellCard: Tool = {
  key: 'sell_card',
  label: '准备办卡',
  kind: 'write',
  ability: '办卡',
  hears: /^(?!.*(?:多少|哪些|几张|[了过]|吗)).*(?:[办买].*卡|开.*张.*卡|开卡)/,
  run(desk, words) {
    requireSeller(desk.call());
    if (/折|优惠|便宜|立减|赠/.test(words)) {
      return { text: '我只能按标价办卡，带优惠或赠送的请在办卡页面办理。', navigate: '/member-recharge' };
    }
    const who = personIn(words, BUYER);
    if (!who) return { text: '要给谁办卡？请告诉我手机号。', awaits: PHONE };
    const found = buyersCalled(desk, who);
    const [buyer = refuse(`你的会员和客资里没有「${who}」`)] = found;
    if (found.length > 1) return whichOne(who, found.length);

    const some = desk.storesIn(words);
    // Prefers the buyer's own store if it is among those meant, else takes the first.
    const store = some.find(({ id }) => id === buyer.storeId) ?? some[0];
    if (store.id !== (desk.acting.store ?? store).id) refuse('请先在工作台切换到该门店');
    // The buyer and the phone number are cut out first, or their digits could be read as a size.
    const { named, fitting } = offersNamed(store, words.replace(BUYER, '').replace(PHONE, ''));
    if (named.length === 0) refuse(`${branchOf(store)}没有在售的会员卡`);
    const [offer, another] = fitting;
    // With no offer of that size, the named ones are listed instead; with several that fit, only
    // those.
    if (!offer || another) {
      const rows = (offer ? fitting : named).map(({ name, price }) => ({ 卡项: name, 标价: money(price) }));
      const question = `${offer ? '' : '没有这个规格。'}要给 **${buyer.name}** 办哪一种？`;
      return { text: paragraphs(question, table(rows)), awaits: /卡|\d/ };
    }

    const sale = { stadiumId: store.id, cardTypeId: offer.id, openMethod: OPENS_AT_FIRST_USE };
    return {
      text: `找到 **${buyer.name}**（${buyer.phone}）。确认后会生成一笔待支付订单，再到会员卡里收款。`,
      navigate: '/member-cards',
      action: {
        label: '办卡',
        summary: `在${branchOf(store)}给${buyer.name}办「${offer.name}」，应收 ${money(offer.price)}，首次使用时开卡。`,
        // fileId runs before the sale is posted, so a lead has a member file by then.
        carryOut: (at) => at.post('/api/cards/sell-with-contract', { ...sale, memberId: buyer.fileId(at) }),
      },
    };
  },
};
