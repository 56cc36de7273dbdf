/*
 * Turns listed venues into clubs by giving them a business, and makes one venue bookable online.
 * The venues are picked by name from the stores that are already there, so those must be seeded
 * first, along with their venue profiles. For the venue that goes online it also adds an owner, a
 * seller, a way to pay and courts with prices. The introductions come last and cover two
 * businesses that are not created here.
 */
import { BUSINESS } from '../../core/cast.ts';
import { paymentTypes, sellers } from '../../core/ledger.ts';
import { logoPicture, unusedAvatar } from '../../core/pictures.ts';
import { staffMembers } from '../../core/staff.ts';
import { businesses, stores, type Store } from '../../core/stores.ts';
import { colleague } from '../../services/workSession/cast.ts';
import { numbered, openCourts, SPORT } from '../booking/seedCourts.ts';
import { profiles } from '../venue/records.ts';
import { LISTED_CLUB } from './cast.ts';
import { clubProfiles } from './records.ts';

/**
 * Keyed by business id. The featured club has no entry, so its row shows an empty introduction.
 */
const INTROS = {
  [BUSINESS.chenguang]:
    '晨光体育从朝阳公园旁的几片网球场起步，如今在北京和上海经营网球、羽毛球场馆。我们开设青少年与成人课程，常年组织球局和业余赛事，让每位会员都找得到水平相当的球友。',
  [BUSINESS.feiyu]: '飞羽运动做家门口的球场：丰台打羽毛球，通州打篮球、踢足球。价格实在，下班来也有场。',
  [LISTED_CLUB.swimming]: '蓝湾泳会在北京和上海经营恒温泳池，全年开放，每天公示水质。',
};

// prettier-ignore
const LISTED = [
  { id: LISTED_CLUB.featured, name: 'Halvesk体育', venues: ['万柳草地网球会', '丽泽空中网球场', '后沙峪橡树网球庄园', '首钢园匹克球中心', '亦庄力场健身工厂', '静安云顶网球场', '天河南风网球中心', '西溪林间网球场'] },
  { id: LISTED_CLUB.swimming, name: '蓝湾泳会', venues: ['蓝湾游泳馆', '清河浪花游泳中心', '陶然碧波游泳馆', '前滩海豚游泳馆'] },
];

/** Who decides on what its customers ask for. */
function hireOwner(businessId: number): void {
  const { name, phone, gender } = colleague(33, '孟书远', 1);
  staffMembers.add({
    businessId,
    name,
    phone,
    avatar: unusedAvatar(gender),
    intro: '',
    role: 'owner',
    workspaces: ['owner', 'manager'],
    storeIds: null,
    templateId: null,
    isLead: false,
    state: 'active',
  });
}

/** The one that lets its courts online. */
function openOnline(store: Store): void {
  const { id, businessId, name, address } = store;
  // The new owner belongs to the business and not to one store, hence the null for the stores.
  hireOwner(businessId);
  sellers.add({ businessId, name, shortName: name, storeIds: [id], enabled: true });
  paymentTypes.add({
    businessId,
    name: '微信支付',
    channel: 'wechat',
    sellerId: null,
    feePerMille: 6,
    reviewerIds: [],
    enabled: true,
  });
  // The courts get ids of their own under this store; the seller above covers this one store and
  // none of the club's others.
  openCourts(id, { cancelHours: 2 }, [numbered(4), SPORT.tennis, 180, 260]);
  const description = `位于${address}的网球庄园，四片硬地场常年开放，可以在线预订。`;
  // `need` expects the venue to have a profile already. The posted rates are cleared in the same
  // step that marks it as verified, now that its courts carry prices.
  profiles.update(profiles.need(id), { postedRates: null, verified: true, description });
}

export function seedClubs(): void {
  for (const { id, name, venues } of LISTED) {
    businesses.add({ id, name, logo: logoPicture(id - 1) });
    // Names are matched exactly, and one without a store is passed over in silence.
    for (const store of stores.where((listed) => venues.includes(listed.name))) {
      // Has to come before the venue goes online, since that step reads the business id from the
      // store.
      stores.update(store, { businessId: id });
      if (store.name === '后沙峪橡树网球庄园') openOnline(store);
    }
  }
  // Object keys come back as text, so the id is turned into a number again to match the
  // business's.
  for (const [id, intro] of Object.entries(INTROS)) clubProfiles.add({ id: Number(id), intro });
}
