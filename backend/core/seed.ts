/*
 * Fills shared tables with two businesses, their regions, stores, channels and members, and has
 * the ledger seed its payment types. `seedCore` runs the steps in turn, and they hand nothing to
 * one another. Businesses and stores have fixed ids from the cast, while a region takes the next
 * free one. A table throws on a taken id, so a second run in the same process would fail at the
 * first business.
 */
import { BUSINESS, CHANNEL, CROWD, PEOPLE, STORE } from './cast.ts';
import { channels } from './channels.ts';
import { DAY, now } from './clock.ts';
import { seedPaymentTypes } from './ledger/seed.ts';
import { addMember } from './people.ts';
import { logoPicture, unusedAvatar, venuePicture } from './pictures.ts';
import { businesses, regions, stores, type Store } from './stores.ts';

const BEIJING = { city: '北京市', cityCode: '110000' };
const SHANGHAI = { city: '上海市', cityCode: '310000' };
const CHAOYANG = { ...BEIJING, district: '朝阳区', districtCode: '110105' };

/**
 * Other stores fall back on their own id. The lookup needs `??`, because `||` would drop scene 0.
 */
const COVER_SCENES: Record<number, number> = { [STORE.chaoyang]: 0, [STORE.haidian]: 1, [STORE.xuhui]: 2 };

/**
 * Derives what the rows leave out: a store with id 3 would get 400-800-6603.
 */
function addStore(fields: Omit<Store, 'cover' | 'tel' | 'closed'>) {
  stores.add({
    ...fields,
    closed: fields.id === STORE.closed,
    tel: `400-800-${6600 + fields.id}`,
    cover: venuePicture(fields.sportIds[0], COVER_SCENES[fields.id] ?? fields.id),
  });
}

function seedStores() {
  businesses.add({ id: BUSINESS.chenguang, name: '晨光体育', logo: logoPicture(0) });
  businesses.add({ id: BUSINESS.feiyu, name: '飞羽运动', logo: logoPicture(1) });

  // Both ids are spread into a row together, so a store can't land in another business's region.
  const region = (name: string) => ({
    businessId: BUSINESS.chenguang,
    regionId: regions.add({ businessId: BUSINESS.chenguang, name }).id,
  });
  const north = region('华北区');
  const east = region('华东区');
  const feiyu = { businessId: BUSINESS.feiyu, regionId: null };

  // prettier-ignore
  const seeded: Parameters<typeof addStore>[0][] = [
    { id: STORE.chaoyang, ...north, name: '晨光网球中心（朝阳公园店）', sportIds: [1, 24], ...CHAOYANG, address: '朝阳区朝阳公园南路 8 号', lat: 39.9355, lon: 116.4786 },
    { id: STORE.haidian, ...north, name: '晨光网球中心（中关村店）', sportIds: [1], ...BEIJING, district: '海淀区', districtCode: '110108', address: '海淀区中关村南大街 26 号', lat: 39.9632, lon: 116.3235 },
    { id: STORE.wangjing, ...north, name: '晨光羽毛球馆（望京店）', sportIds: [2, 5], ...CHAOYANG, address: '朝阳区望京西路 41 号', lat: 39.9968, lon: 116.4629 },
    { id: STORE.xuhui, ...east, name: '晨光网球中心（徐汇滨江店）', sportIds: [1], ...SHANGHAI, district: '徐汇区', districtCode: '310104', address: '徐汇区龙腾大道 2600 号', lat: 31.1702, lon: 121.4621 },
    { id: STORE.closed, ...north, name: '晨光健身（亦庄店）', sportIds: [7], ...BEIJING, district: '大兴区', districtCode: '110115', address: '大兴区荣华中路 10 号', lat: 39.7952, lon: 116.5063 },
    { id: STORE.fengtai, ...feiyu, name: '飞羽羽毛球馆（丰台店）', sportIds: [2], ...BEIJING, district: '丰台区', districtCode: '110106', address: '丰台区丰体南路 3 号', lat: 39.8661, lon: 116.2812 },
    { id: STORE.tongzhou, ...feiyu, name: '飞羽篮球公园（通州店）', sportIds: [3, 4], ...BEIJING, district: '通州区', districtCode: '110112', address: '通州区运河西大街 132 号', lat: 39.8903, lon: 116.6641 },
  ];
  // Row order becomes the order of `storesOf`, and so of the stores of staff who work in all of
  // them.
  seeded.forEach(addStore);
}

function seedPeople() {
  // Index 0 joined 400 days ago and index 10 joined 360 days ago; past index 100 the date would
  // lie in the future.
  [...Object.values(PEOPLE), ...CROWD].forEach(({ id, phone, name, gender }, index) =>
    addMember({
      id,
      phone,
      nickname: name,
      gender,
      avatar: unusedAvatar(gender),
      city: BEIJING.city,
      province: BEIJING.city,
      joinedAt: now() - (400 - index * 4) * DAY,
    }),
  );
}

const CHANNEL_NAMES = {
  [CHANNEL.walkIn]: '自然到店',
  [CHANNEL.app]: '线上预订',
  [CHANNEL.referral]: '会员转介绍',
  [CHANNEL.reviewSite]: '点评团购',
  [CHANNEL.shortVideo]: '短视频投放',
  [CHANNEL.street]: '地推活动',
};

function seedChannels() {
  for (const businessId of Object.values(BUSINESS)) {
    // Keys come back as strings, hence `Number` below. The key is not passed on, since both
    // businesses get the same set.
    for (const [id, name] of Object.entries(CHANNEL_NAMES)) {
      channels.add({ businessId, name, locked: Number(id) === CHANNEL.shortVideo });
    }
  }
}

export function seedCore(): void {
  seedStores();
  seedChannels();
  seedPaymentTypes();
  seedPeople();
}
