/*
 * Gives the members in its table a match profile in Beijing. Rows are unpacked one by one: the
 * quarter's name leads to a district and a base point, the member's id shifts that point a little,
 * and the listed sports yield both the sports and the wanted levels. The result goes in through
 * changeMatchProfile without the checks that a member's own request passes, so the rows themselves
 * must keep to them: levels from 1 to 5, years from 0 to 60, no sport twice and at most 120
 * characters of bio.
 */
import { PEOPLE } from '../../core/cast.ts';
import {
  BADMINTON,
  BASKETBALL,
  FITNESS,
  FOOTBALL,
  SPORT_NAMES,
  SWIMMING,
  TABLE_TENNIS,
  TENNIS,
} from '../../core/sports.ts';
import { changeMatchProfile } from './records.ts';

/** By the member's own level, from 1 to 5. */
const NTRP = [0, 15, 25, 30, 40, 50];

/**
 * District, latitude and longitude. The const assertion keeps the names as literal keys, so a row
 * with an unlisted quarter fails the type check.
 */
const QUARTERS = {
  朝阳公园: ['朝阳区', 39.941, 116.486],
  望京: ['朝阳区', 39.999, 116.472],
  双井: ['朝阳区', 39.894, 116.462],
  亚运村: ['朝阳区', 39.991, 116.408],
  中关村: ['海淀区', 39.979, 116.318],
  五棵松: ['海淀区', 39.909, 116.276],
  东直门: ['东城区', 39.941, 116.432],
  月坛: ['西城区', 39.916, 116.349],
  丰台体育中心: ['丰台区', 39.864, 116.287],
  运河商务区: ['通州区', 39.907, 116.668],
  回龙观: ['昌平区', 40.076, 116.336],
} as const;

/**
 * For tennis the level is also the index into NTRP, so it must be a whole number.
 */
type Sport = [sportId: number, level: number, years: number, tags?: string];
/**
 * The first sport listed becomes the member's main one.
 */
type Row = [memberId: number, quarter: keyof typeof QUARTERS, bio: string, ...sports: Sport[]];

// prettier-ignore
const PLAYERS: Row[] = [
  [PEOPLE.regular.id, '朝阳公园', '工作日晚上打网球，正在死磕发球。', [TENNIS, 3, 3, '双打,底线'], [BADMINTON, 2, 1]],
  [PEOPLE.rival.id, '中关村', '单打为主，周末全天有空。', [TENNIS, 4, 6, '单打']],
  [101, '朝阳公园', '打了十二年网球，夜场常客，随叫随到。', [TENNIS, 4, 12, '单打,夜场'], [BADMINTON, 3, 5]],
  [102, '双井', '什么球都想试试，顺手写点装备心得。', [TENNIS, 3, 3, '双打'], [FITNESS, 3, 4], [BADMINTON, 2, 1]],
  [103, '望京', '青少年羽毛球教练，业余时间练网球切削。', [BADMINTON, 5, 15, '单打,教学'], [TENNIS, 3, 4, '切削']],
  [104, '亚运村', '周末一定在球场，欢迎带家人一起。', [TENNIS, 2, 2, '轻松局'], [BADMINTON, 2, 3]],
  [105, '五棵松', '每周游三次，网球是第二爱好。', [SWIMMING, 4, 9, '自由泳'], [TENNIS, 2, 2]],
  [106, '东直门', '球鞋比球技多。', [TENNIS, 3, 4, '双打,硬地']],
  [107, '中关村', '多拍不失误，就是我的进攻。', [TENNIS, 4, 8, '单打,底线'], [BASKETBALL, 3, 10]],
  [108, '望京', '北京的羽毛球馆快被我打遍了。', [BADMINTON, 4, 7, '混双'], [TENNIS, 2, 1]],
  [109, '丰台体育中心', '杀球全靠缘分，捡球绝对积极。', [BADMINTON, 2, 2, '男双'], [TENNIS, 2, 1]],
  [110, '月坛', '练好腿，才追得上球。', [FITNESS, 4, 6, '力量'], [TENNIS, 2, 2]],
  [111, '运河商务区', '通州半场常驻，新手来了有球传。', [BASKETBALL, 4, 14, '三对三'], [FOOTBALL, 3, 8]],
  [112, '丰台体育中心', '每周组一场女生局，输赢不重要。', [BADMINTON, 3, 4, '女双,欢乐局']],
  [113, '朝阳公园', '校队退役，正手上旋管够。', [TENNIS, 5, 16, '单打,上旋']],
  [114, '双井', '学球第八个月，终于能对拉十拍了。', [TENNIS, 1, 0, '新手']],
  [115, '月坛', '只打双打，缺人喊我。', [TENNIS, 4, 20, '双打,网前'], [TABLE_TENNIS, 3, 25]],
  [116, '亚运村', '前职业球员，现在只想让更多人喜欢网球。', [TENNIS, 5, 19, '单打']],
  [117, '五棵松', '底角三分，手感看天气。', [BASKETBALL, 4, 11, '投手'], [FITNESS, 3, 3]],
  [118, '回龙观', '下班后的快乐是羽毛球给的。', [BADMINTON, 3, 3, '混双'], [SWIMMING, 2, 2]],
  [119, '中关村', '穿过三千把拍子，磅数的事可以问我。', [TENNIS, 4, 10, '装备'], [BADMINTON, 4, 12]],
  [120, '运河商务区', '水里一千米，岸上五公里。', [SWIMMING, 4, 8, '蛙泳,自由泳'], [FITNESS, 3, 5]],
  [121, '望京', '左手持拍，欢迎来适应。', [TENNIS, 3, 5, '左手,单打'], [TABLE_TENNIS, 4, 15]],
  [122, '回龙观', '话不多，球很稳。', [BADMINTON, 4, 9, '女单']],
  [123, '东直门', '刚搬来北京，找固定球友。', [TENNIS, 3, 4, '单打,双打'], [FOOTBALL, 3, 12]],
  [124, '朝阳公园', '打球是为了心安理得喝奶茶。', [TENNIS, 2, 1, '轻松局'], [BADMINTON, 2, 2]],
  [125, '亚运村', '能截击的球，绝不让它落地。', [TENNIS, 4, 9, '双打,发球上网']],
  [126, '中关村', '周末在球场做球童，顺便偷师。', [TENNIS, 3, 3, '陪练']],
  [127, '丰台体育中心', '半年减了二十斤，还在继续。', [FITNESS, 2, 1, '减脂'], [BADMINTON, 2, 1], [BASKETBALL, 2, 6]],
  [128, '月坛', '陪孩子学球，结果自己上了瘾。', [TENNIS, 2, 2, '亲子'], [TABLE_TENNIS, 2, 5]],
  [129, '望京', '直板快攻二十年，午休也要来两局。', [TABLE_TENNIS, 5, 22, '直板,快攻']],
  [130, '双井', '网球教练，专带零基础的大人。', [TENNIS, 5, 13, '教学'], [FITNESS, 4, 6]],
  [131, '朝阳公园', '六点开打，八点上班。', [TENNIS, 3, 5, '早场'], [SWIMMING, 3, 6]],
  [132, '五棵松', '新手一枚，求带！', [BADMINTON, 1, 0, '新手'], [TENNIS, 1, 0]],
  [133, '丰台体育中心', '后场交给我，网前拜托你。', [BADMINTON, 4, 13, '男双,后场']],
  [134, '东直门', '目标是今年打进一次八强。', [TENNIS, 4, 7, '单打,比赛']],
  [135, '运河商务区', '五人制、八人制都踢，常年缺守门员。', [FOOTBALL, 4, 16, '中场'], [BASKETBALL, 2, 4]],
  [136, '望京', '乒乓羽毛都能凑个数。', [TABLE_TENNIS, 3, 6], [BADMINTON, 3, 4, '女双']],
  [137, '回龙观', '一发看运气，二发看人品。', [TENNIS, 3, 3, '发球']],
  [138, '中关村', '研究生在读，工作日下午有空。', [TENNIS, 3, 4, '双打'], [BADMINTON, 3, 5]],
  [139, '回龙观', '住得远，但为了踢球哪儿都去。', [FOOTBALL, 3, 10, '边锋'], [TENNIS, 2, 1]],
  [140, '亚运村', '四十岁开始学网球，一点也不晚。', [TENNIS, 3, 6, '女双'], [SWIMMING, 3, 10]],
];

export function seedMatchProfiles(): void {
  for (const [memberId, quarter, bio, ...sports] of PLAYERS) {
    const [area, lat, lon] = QUARTERS[quarter];
    // Row 103, with levels 5 and 3, gets wanted levels 3 to 5; row 112, with one sport at level 3,
    // gets 3 to 3. A row needs at least one sport, since Math.min and Math.max of nothing give
    // Infinity and -Infinity.
    const levels = sports.map(([, level]) => level);
    // Neighbours live a few streets apart.
    const north = ((memberId % 7) - 3) * 0.002;
    // Both shifts run from -0.006 to 0.006 degrees and depend on the id alone, so they are the
    // same on every run. Member 101 has 101 % 7 = 3 and 101 % 5 = 1: they stay at latitude 39.941
    // and move from longitude 116.486 to 116.483.
    const east = ((memberId % 5) - 2) * 0.003;
    // Fields left out here, such as the distance of 5 km, come from the blank profile when the
    // member has none yet. Member 101's tennis at level 4 gives an ntrp of 40, while their
    // badminton gets 0.
    changeMatchProfile(memberId, {
      enabled: true,
      bio,
      home: { cityCode: '110000', cityName: '北京市', area, lat: lat + north, lon: lon + east },
      wantedLevels: [Math.min(...levels), Math.max(...levels)],
      sports: sports.map(([sportId, level, years, tags = '']) => ({
        sportId,
        name: SPORT_NAMES[sportId] ?? '',
        level,
        ntrp: sportId === TENNIS ? (NTRP[level] ?? 0) : 0,
        years,
        tags,
      })),
    });
  }
}
