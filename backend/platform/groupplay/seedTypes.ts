/*
 * Adds the play types that the businesses offer, each through one helper that lays a type's own
 * fields over common defaults. The standard description is shared with the seeded store plays.
 */
import { BUSINESS, STORE } from '../../core/cast.ts';
import { PLAY_TYPE } from './cast.ts';
import { playTypes, type PlayType } from './playTypes.ts';

export const USUAL_DESCRIPTION =
  '场馆提供场地和用球，按水平分组轮转上场，一个人也能来。请提前 10 分钟到前台签到。';

/**
 * Fields in `more` are spread last and win. The doubles type, at 98 yuan with 4 places, gets price
 * 9800, listPrice 11800 and minPlaces 2, and its confirmMinutes of 60 replaces the usual 120.
 * Without a storeId of its own, a type holds for every store of its business.
 */
function offer(
  id: number,
  name: string,
  sportId: number,
  yuan: number,
  places: number,
  more: Partial<PlayType>,
) {
  playTypes.add({
    id,
    businessId: BUSINESS.chenguang,
    storeId: null,
    enabled: true,
    name,
    sportId,
    description: USUAL_DESCRIPTION,
    tags: [],
    price: yuan * 100,
    listPrice: (yuan + 20) * 100,
    places,
    minPlaces: places / 2,
    confirmMinutes: 120,
    takesWaitlist: true,
    holdsCourts: 'always',
    ...more,
  });
}

// prettier-ignore
export function seedPlayTypes(): void {
  const feiyu = BUSINESS.feiyu;
  offer(PLAY_TYPE.rally, '网球畅打', 1, 68, 8, { tags: ['新手友好'] });
  offer(PLAY_TYPE.doubles, '网球双打轮转', 1, 98, 4, { tags: ['3.0 以上'], confirmMinutes: 60 });
  offer(PLAY_TYPE.pickleball, '匹克球欢乐局', 24, 45, 6, { storeId: STORE.chaoyang, tags: ['提供球拍'], takesWaitlist: false, holdsCourts: 'onceEnrolled' });
  offer(PLAY_TYPE.mixed, '羽毛球混双', 2, 55, 12, { storeId: STORE.wangjing, tags: ['含用球'] });
  offer(PLAY_TYPE.coached, '教练陪打', 1, 128, 4, { tags: ['教练带打'], holdsCourts: 'never', description: '一位教练带四位球友，先练半小时多球，再打双打。场地当天由前台安排。' });
  offer(PLAY_TYPE.retired, '暑期夜光网球', 1, 88, 8, { enabled: false });
  offer(PLAY_TYPE.badminton, '羽毛球畅打', 2, 35, 12, { businessId: feiyu, storeId: STORE.fengtai, takesWaitlist: false });
  offer(PLAY_TYPE.basketball, '篮球五对五', 3, 40, 10, { businessId: feiyu, storeId: STORE.tongzhou, tags: ['配裁判'] });
}
