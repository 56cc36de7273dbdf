/*
 * Writes a history of reviews for the stores, with stars, texts, pictures and dates all derived
 * from the store's id and the review's age, without chance. `moodsOn` picks the stars a store can
 * get, `reviewCountOf` says how many reviews it has, and `seedReviews` walks from the newest to
 * the oldest. Stores and their profiles must exist before it runs.
 */
import { CROWD } from '../../core/cast.ts';
import { DAY, HOUR, now } from '../../core/clock.ts';
import { stores, type Store } from '../../core/stores.ts';
import { MOST_REVIEWED } from './cast.ts';
import { profiles, reviews } from './records.ts';

/** The stars of thirteen voices. */
const MOODS = [4, 5, 5, 4, 5, 5, 3, 5, 5, 4, 5, 4, 5];

/** What is said with so many stars. An empty text is a review of stars alone. */
const WORDS: Record<number, string[]> = {
  5: [
    '场地维护得很好，灯光均匀不刺眼，晚上来也很舒服。已经是这个月第三次来了。',
    '前台小姐姐很热情，第一次来还带着转了一圈，更衣室干净，淋浴水很足。',
    '带孩子来的，工作人员很有耐心，家长休息区有座位有热水，孩子说下周还要来。',
    '朋友推荐的，果然没让人失望，设施很新，氛围也好，还认识了几个水平相当的搭子。',
    '公司团建选在这里，二十多个人安排得井井有条，大家都玩得很尽兴。',
    '',
    '早上来人少又安静，练完冲个澡再去上班，一整天都有精神。',
    '来了快一年了，一直很稳定，临时有事改时间也好商量。',
    '手机上订好直接进场，前后不到一分钟，比打电话方便太多。',
    '水杯落在场边，第二天去取，前台已经贴好条子收着了，很暖心。',
    '周五晚上下班过来出一身汗，一周的累都没了。',
    '爸妈也跟着来活动了一下，台阶和扶手都很贴心，老人走着放心。',
    '地面不滑，膝盖没有不舒服，看得出来是花了钱铺的。',
    '',
    '比家附近那几家都宽敞，旁边的人不会互相打扰。',
    '临时下雨改了时间，没有多收一分钱，前台还倒了热茶。',
    '新手一枚，旁边的大哥主动教了两招，气氛真的很友好。',
    '卫生间和更衣室随时有人打扫，这一点必须给满分。',
    '生日在这里约了一帮朋友，店里还送了一打饮料，惊喜。',
    '晚上八九点还能约到，加班的人终于有地方运动了。',
    '从夏天来到冬天，每次都有人在门口打招呼，像回家一样。',
    '带外地同学来体验，他说回去也要找一家这样的。',
    '储物柜够大，背包和外套都放得下，扫码就能开。',
    '会员价很划算，一周来两次，算下来比想象中便宜。',
    '',
    '连着来了三天，每天都能约到想要的时间，太难得了。',
  ],
  4: [
    '整体不错，就是周末人太多，想要黄金时段得提前好几天。',
    '离地铁口不远，下班过来正好。价格在这一片算中等，工作日白天很划算。',
    '器材可以租，空手来也行。希望能再多几个储物柜。',
    '环境干净，通风不错。自动售货机的饮料稍微有点贵。',
    '设施没得挑，音乐可以再小声一点。',
    '第一次来绕了一圈才找到入口，门口要是有个大点的指示牌就好了。',
    '服务很好，就是淋浴高峰期要排一会儿队。',
    '',
    '体验很好，扣一星给附近吃饭的地方太少。',
    '休息区的座位少了点，其他都满意。',
    '价格比去年涨了一些，不过东西也确实新了。',
  ],
  3: [
    '场地没问题，停车位有点紧张，绕了两圈才停下，建议公共交通。',
    '前面的人超时了十分钟才走，希望工作人员能提醒一下。',
    '中规中矩，离得近才来的。更衣室该翻新了。',
    '周末有点吵，适合热闹一点的局，想安静练习的建议工作日来。',
  ],
};

/**
 * Taken in turn by age, so eight reviews make a round. A count above the gallery's size gives the
 * whole gallery.
 */
const PICTURE_COUNTS = [2, 0, 5, 0, 0, 1, 0, 3];

/** Each venue hears all voices of its usual mood and only some of the others, so that the ratings differ. */
function moodsOn(storeId: number) {
  const usualStars = storeId % 3 === 0 ? 4 : 5;
  // Store 1 has 5 as its usual stars and a step of 3: it keeps all eight fives, and of the others
  // those at index 0, 3, 6 and 9, but not the four at 11.
  return MOODS.filter((stars, index) => stars === usualStars || index % (2 + (storeId % 4)) === 0);
}

function reviewCountOf({ id, businessId }: Store): number {
  if (id === MOST_REVIEWED.storeId) return MOST_REVIEWED.count;
  // A store of a business gets 9 to 25 reviews, a listed venue 0 to 12; one whose id is a multiple
  // of 13 has none.
  return businessId ? 9 + ((id * 5) % 17) : (id * 7) % 13;
}

export function seedReviews(): void {
  for (const store of stores.all()) {
    const storeId = store.id;
    const moods = moodsOn(storeId);
    const said: Record<number, number> = {};
    const { gallery } = profiles.need(storeId);
    for (let age = 0; age < reviewCountOf(store); age++) {
      const stars = moods[(storeId + age) % moods.length] ?? 5;
      const words = WORDS[stars] ?? [];
      // Counts the earlier reviews of this store with the same stars: 0 for the first, then 1, and
      // so on.
      const turn = (said[stars] = (said[stars] ?? -1) + 1);
      const score = stars * 10;
      // Scores are ten times the stars. The text starts at a place set by the store and moves on
      // by one per turn: store 2 begins its three-star texts at 5 % 4 = 1, the second. Once the
      // list is used up, reviews carry stars alone. Dates lie four days apart, and the store's id
      // in hours keeps stores from sharing the same moments.
      reviews.add({
        storeId,
        memberId: CROWD[(storeId * 3 + age * 7) % CROWD.length]?.id ?? 0,
        score,
        envScore: age % 2 === 0 ? 50 : score,
        serviceScore: age % 4 === 0 ? 50 : score,
        priceScore: age % 3 === 2 ? score - 10 : score,
        // Nobody repeats what another said of the same venue.
        content: (turn < words.length && words[((storeId - 1) * 5 + turn) % words.length]) || '',
        images: (age % 4 === 0 ? gallery.toReversed() : gallery).slice(
          0,
          PICTURE_COUNTS[age % PICTURE_COUNTS.length],
        ),
        writtenAt: now() - (1 + age * 4) * DAY - storeId * HOUR,
      });
    }
  }
}
