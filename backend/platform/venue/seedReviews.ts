import { CROWD } from '../../core/cast.ts';
import { DAY, HOUR, now } from '../../core/clock.ts';
import { stores, type Store } from '../../core/stores.ts';
import { MOST_REVIEWED } from './cast.ts';
import { profiles, reviews } from './records.ts';

const OPINIONS: [stars: number, content: string][] = [
  [4, '整体不错，就是周末人太多，想要黄金时段得提前好几天。'],
  [5, '场地维护得很好，灯光均匀不刺眼，晚上来也很舒服。已经是这个月第三次来了。'],
  [5, '前台小姐姐很热情，第一次来还带着转了一圈，更衣室干净，淋浴水很足。'],
  [4, '离地铁口不远，下班过来正好。价格在这一片算中等，工作日白天很划算。'],
  [5, '带孩子来的，工作人员很有耐心，家长休息区有座位有热水，孩子说下周还要来。'],
  [5, '朋友推荐的，果然没让人失望，设施很新，氛围也好，还认识了几个水平相当的搭子。'],
  [3, '场地没问题，停车位有点紧张，绕了两圈才停下，建议公共交通。'],
  [5, '公司团建选在这里，二十多个人安排得井井有条，大家都玩得很尽兴。'],
  [5, ''],
  [4, '器材可以租，空手来也行。希望能再多几个储物柜。'],
  [5, '早上来人少又安静，练完冲个澡再去上班，一整天都有精神。'],
  [4, '环境干净，通风不错。自动售货机的饮料稍微有点贵。'],
  [5, '来了快一年了，一直很稳定，临时有事改时间也好商量。'],
];

const PICTURE_COUNTS = [2, 0, 5, 0, 0, 1, 0, 3];

/** Each venue hears all voices of its usual mood and only some of the others, so that the ratings differ. */
function opinionsOn(storeId: number) {
  const usualStars = storeId % 3 === 0 ? 4 : 5;
  return OPINIONS.filter(([stars], index) => stars === usualStars || index % (2 + (storeId % 4)) === 0);
}

function reviewCountOf({ id, businessId }: Store): number {
  if (id === MOST_REVIEWED.storeId) return MOST_REVIEWED.count;
  return businessId ? 9 + ((id * 5) % 17) : (id * 7) % 13;
}

export function seedReviews(): void {
  for (const store of stores.all()) {
    const storeId = store.id;
    const opinions = opinionsOn(storeId);
    const { gallery } = profiles.need(storeId);
    for (let age = 0; age < reviewCountOf(store); age++) {
      const [stars = 5, content = ''] = opinions[(storeId + age) % opinions.length] ?? [];
      const score = stars * 10;
      reviews.add({
        storeId,
        memberId: CROWD[(storeId * 3 + age * 5) % CROWD.length]?.id ?? 0,
        score,
        envScore: age % 2 === 0 ? 50 : score,
        serviceScore: age % 4 === 0 ? 50 : score,
        priceScore: age % 3 === 2 ? score - 10 : score,
        content,
        images: (age % 4 === 0 ? gallery.toReversed() : gallery).slice(
          0,
          PICTURE_COUNTS[age % PICTURE_COUNTS.length],
        ),
        writtenAt: now() - (1 + age * 4) * DAY - storeId * HOUR,
      });
    }
  }
}
