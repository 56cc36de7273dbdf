import { CROWD, PEOPLE } from '../../core/cast.ts';
import { DAY, now } from '../../core/clock.ts';
import { goodsPicture, venuePicture, type GoodsPicture } from '../../core/pictures.ts';
import { posts, toggleReaction } from './records.ts';

type Note = [title: string, content: string, category: string, sportId: number, goods?: GoodsPicture];

// prettier-ignore
const NOTES: Note[] = [
  ['朝阳公园夜场打卡，灯光太适合出片了', '下班直奔球场，两个小时打到尽兴。', 'checkin', 1],
  ['新手第一支网球拍怎么选', '拍面 100、空拍 280 克上下，先别追求专业拍。', 'equipment', 1, 'racket'],
  ['反手高远球总不到位？先改这三个细节', '转体、架肘、放松握拍，最后一下再发力。', 'tutorial', 2],
  ['匹克球真的会上瘾', '十分钟上手，带爸妈一起打也没问题。', 'daily', 24],
  ['一个月学会自由泳换气', '侧头不抬头，一只眼睛留在水里。', 'tutorial', 6],
  ['穿了半年的硬地球鞋，说说真实感受', '支撑够稳，鞋底耐磨，建议买大半码。', 'equipment', 1, 'shoes'],
  ['周末三对三，绝杀！', '落后五分追回来，最后一球压哨命中。', 'event', 3],
  ['北京室内球馆避坑指南：层高、灯光、地胶', '冬天跑了八家馆，整理给同样怕冷的你。', 'guide', 2],
  ['球包里都装了什么', '两支拍、一筒球、手胶、毛巾和一根香蕉。', 'equipment', 1, 'backpack'],
  ['打球的人也要练腿：每周两次就够', '深蹲、弓步、提踵，启动明显快了。', 'guide', 7],
];

export function seedPosts(): void {
  NOTES.forEach(([title, content, category, sportId, goods], index) => {
    const post = posts.add({
      authorId: CROWD[index % CROWD.length]?.id ?? 0,
      title,
      content,
      images: Array.from({ length: 1 + ((index + 2) % 3) }, (_, step) =>
        goods ? goodsPicture(goods, step) : venuePicture(sportId, index + step),
      ),
      imageRatio: goods || index % 4 === 0 ? 4 / 3 : 0.75,
      category,
      sportId,
      city: '北京市',
      writtenAt: now() - (2 + index * 3) * DAY,
    });
    for (const fan of CROWD.slice((index * 5) % 9, 12 + (index % 9) * 3))
      toggleReaction('like', post.id, fan.id);
    if (index % 4 === 1) toggleReaction('like', post.id, PEOPLE.regular.id);
  });
  for (const post of posts.all().toReversed()) toggleReaction('favorite', post.id, PEOPLE.regular.id);
}
