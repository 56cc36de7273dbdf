/*
 * Fills the venue tables with sample data: handwritten profiles for the stores of the cast, then
 * the listed venues, the reviews, the likes and replies to them, and one member's follows.
 * `seedVenues` runs the steps, and their order matters, since the later ones loop over the stores
 * and read the profiles and reviews that the earlier ones added. The profiles are joined to stores
 * that must already be there.
 */
import { PEOPLE, STORE } from '../../core/cast.ts';
import { DAY, now } from '../../core/clock.ts';
import { venuePictures } from '../../core/pictures.ts';
import { stores } from '../../core/stores.ts';
import { FOLLOWED } from './cast.ts';
import { follows, profiles, type Profile } from './records.ts';
import { seedListedVenues } from './seedListed.ts';
import { seedReviewEcho } from './seedReviewEcho.ts';
import { seedReviews } from './seedReviews.ts';

/**
 * What has no sensible default must be told; any other field of a profile may be told to override
 * the default.
 */
type Told = Pick<Profile, 'description' | 'tags' | 'areaSqm'> & Partial<Profile>;

// prettier-ignore
const FACILITIES: Record<number, string> = {
  [STORE.chaoyang]: 'covered mini_court shower parking drink rest_area equipment_rental tennis_ball_machine tennis_hawk_eye tennis_scoreboard live_stand live_camera live_audio live_switcher',
  [STORE.haidian]: 'shower drink power_bank equipment_rental tennis_ball_machine tennis_ball_picker tennis_video_ai action_camera_mount live_light',
  [STORE.wangjing]: 'badminton_standard multi_purpose table_tennis_room wood rubber shower drink power_bank rest_area badminton_feeder badminton_collector live_stand',
  [STORE.xuhui]: 'shower drink rest_area equipment_rental tennis_ball_machine tennis_scoreboard action_camera_mount',
  [STORE.fengtai]: 'badminton_standard rubber parking equipment_rental badminton_feeder',
  [STORE.tongzhou]: 'indoor half_court full_court five_a_side cage_court wood silicon_pu parking drink basketball_shooting_machine live_stand live_camera',
};

/**
 * `indoor` is taken out of `told` because the pictures and the facilities depend on it as well.
 */
function addProfile(storeId: number, { indoor = true, ...told }: Told) {
  // Up to three pictures for each sport, in the order of the store's `sportIds`: a store of two
  // sports gets at most six.
  const gallery = stores
    .need(storeId)
    .sportIds.flatMap((sportId) => venuePictures(sportId, indoor).slice(0, 3));
  // These are the words that the search compares with a member's wishes. A store without an entry
  // in `FACILITIES` keeps the first three alone. The Tongzhou store is "outdoor" by its flag and
  // "indoor" by its entry, so it suits either wish.
  const facilities = [
    indoor ? 'indoor' : 'outdoor',
    'locker',
    'wifi',
    ...(FACILITIES[storeId]?.split(' ') ?? []),
  ];
  // The profile shares the store's id. `told` is spread last, so `verified: false` wins over the
  // default.
  profiles.add({ id: storeId, gallery, facilities, indoor, verified: true, postedRates: null, ...told });
}

// prettier-ignore
function seedProfiles() {
  addProfile(STORE.chaoyang, { areaSqm: 6800, indoor: false, tags: ['免费停车', '淋浴', '球拍租借', '夜场灯光'],
    description: '紧邻朝阳公园南门，拥有 6 片标准丙烯酸硬地、1 片带看台的中心球场和 2 片匹克球场，全场配备赛事级 LED 照明。\n常年开设成人与青少年课程，每周都有分级畅打。馆内设更衣淋浴、穿线服务和咖啡吧，地铁 14 号线朝阳公园站步行 5 分钟可达。' });
  addProfile(STORE.haidian, { areaSqm: 4200, tags: ['室内恒温', '地铁直达', '淋浴'],
    description: '位于中关村核心区的全室内网球馆，层高 12 米，四季恒温 22℃，配新风系统。\n午间和下班后的时段深受周边上班族欢迎，另设青少年长训班与一对一私教。' });
  addProfile(STORE.wangjing, { areaSqm: 3600, tags: ['专业地胶', '防眩光灯', '营业至 24 点'],
    description: '16 片羽毛球场全部铺设运动木地板加专业地胶，侧向防眩光照明，另有 4 张乒乓球台。\n早 6 点营业至午夜，半小时一个时段，工作日晚间有固定的双打球局。' });
  addProfile(STORE.xuhui, { areaSqm: 5100, indoor: false, tags: ['江景', '红土场', '夜场灯光'],
    description: '坐落于徐汇滨江绿地，4 片硬地与 1 片红土场沿江排开，傍晚可以看着日落打球。\n提供中英双语教学，会所内有淋浴间和江景露台。' });
  addProfile(STORE.closed, { areaSqm: 1500, tags: ['团操', '私教'],
    description: '门店升级改造中，暂停营业。持卡会员可前往晨光体育其他门店使用。' });
  addProfile(STORE.fengtai, { areaSqm: 2400, verified: false, tags: ['免费停车', '穿线服务'],
    description: '丰台体育中心旁的社区球馆，8 片标准场和 2 片独立 VIP 场，价格亲民。\n周末开设少儿启蒙班，前台提供穿线和球拍租借。' });
  addProfile(STORE.tongzhou, { areaSqm: 7200, indoor: false, verified: false, tags: ['夜场灯光', '可办赛事'],
    description: '运河边的开放式运动公园，含 3 个室外半场、1 个室内木地板全场和 1 片五人制足球场。\n可承接企业联赛与团建，提供计分屏和裁判服务。' });
}

export function seedVenues(): void {
  seedProfiles();
  // Must come before the reviews, which are written for all stores and take their pictures from
  // the profile's gallery.
  seedListedVenues();
  seedReviews();
  seedReviewEcho();
  for (const storeId of FOLLOWED) follows.add({ memberId: PEOPLE.regular.id, storeId, at: now() - 12 * DAY });
}
