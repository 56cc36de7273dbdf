/*
 * Adds talents who live outside Beijing and the editors' portraits of all the sample talents.
 * addTalent creates a member, certifies them, fills in their sport and publishes one post, with
 * fans from the crowd who follow them and mostly like the post. The portraits are stored last,
 * under the member's id, which is how the talent list finds them. The ids of the two lists
 * therefore have to agree, and the crowd must already exist.
 */
import { CROWD } from '../../core/cast.ts';
import { DAY, daysAgo, now } from '../../core/clock.ts';
import { addMember } from '../../core/people.ts';
import { NOTE_PICTURE as PHOTO, unusedAvatar } from '../../core/pictures.ts';
import { SPORT_NAMES } from '../../core/sports.ts';
import { changeMatchProfile } from '../buddy/records.ts';
import { certify } from './identities.ts';
import { posts, toggleReaction } from './records.ts';
import { toggleFollow } from './relations.ts';
import { talentPortraits, type TalentPortrait } from './talents.ts';

// prettier-ignore
const PORTRAITS: TalentPortrait[] = [
  { id: 102, title: '运动装备测评博主', haunt: '朝阳公园', tags: ['装备测评', '新手入门', '运动穿搭'], reason: '平台认证装备测评创作者', story: '三年试过四十多支球拍，全部自费。只写用满一个月的东西，优点缺点都说，希望帮新手少花冤枉钱。' },
  { id: 108, title: '城市球馆探店作者', haunt: '望京', tags: ['探馆', '订场攻略'], reason: '平台认证探馆内容创作者', story: '每周去一家没打过的馆，量层高、看灯光、试地胶，再把停车和淋浴的情况记下来。想知道哪家值得去，翻翻我的笔记。' },
  { id: 113, title: '前高校网球队主力', haunt: '朝阳公园', tags: ['技术教学', '底线战术'], reason: '平台认证运动内容创作者', story: '在校队打了四年单打，现在用短视频拆解底线技术。周末常在朝阳公园，欢迎来拉两拍。' },
  { id: 116, title: '退役职业网球运动员', haunt: '万柳', tags: ['职业经历', '青少年网球', '公益课'], reason: '平台认证退役职业运动员', story: '八岁学球，打了十一年职业赛。退役后在做青少年网球推广，每个月带一次公益课，也在这里分享训练方法。' },
  { id: 119, title: '资深穿线师', haunt: '中关村', tags: ['穿线', '球拍保养'], reason: '平台认证装备服务达人', story: '穿线十二年，为多场业余大赛做过赛事穿线。选线、定磅、调平衡，有问题直接留言。' },
  { id: 301, title: '滨江网球社群主理人', haunt: '徐汇滨江', tags: ['社群活动', '红土'], reason: '平台认证社群主理人', story: '从四个人的晨练群做起，现在每周在江边组织三场双打。刚到上海、找不到球友的，都可以来找我。' },
  { id: 302, title: '前省队羽毛球运动员', haunt: '天河', tags: ['步法', '双打教学'], reason: '平台认证退役专业运动员', story: '在省队练了九年男双，现在把专业队的步法训练改成上班族也能坚持的版本。' },
  { id: 303, title: '匹克球推广教练', haunt: '深圳湾', tags: ['零基础', '亲子运动'], reason: '平台认证运动内容创作者', story: '打了十年网球之后迷上匹克球，周末在深圳湾带零基础体验，最大的学员七十二岁。' },
];

// The crowd lives in Beijing, so the talents of other cities are members of their own.
// prettier-ignore
const ELSEWHERE = [
  { id: 301, nickname: '江边的阿岚', gender: 2, city: '上海市', province: '上海市', cityCode: '310000', role: 'talent', photo: PHOTO.emptyCourtAtDusk, fans: 17, bio: '在江边打球，在球场交朋友。', title: '上海看日落最好的一片球场', content: '五点半到场，打到第二盘正好赶上太阳落进江里。秋冬风大，记得选靠会所的那一片。' },
  { id: 302, nickname: '梁一鸣', gender: 1, city: '广州市', province: '广东省', cityCode: '440100', role: 'star', photo: PHOTO.jumpSmash, fans: 24, bio: '步法对了，球就简单了。', title: '每天十分钟，把启动步练出来', content: '对手击球的一瞬间轻轻一跳，落地就走。不用球也能练，每组三十秒，做十组。' },
  { id: 303, nickname: '匹克球小唐', gender: 2, city: '深圳市', province: '广东省', cityCode: '440300', role: 'talent', photo: PHOTO.pickleballKit, fans: 11, bio: '一小时上手，全家都能玩。', title: '第一次打匹克球要带什么', content: '一双防滑的球鞋就够了，拍子和球场馆都能借。先从网前小球练起，十分钟就能打来回。' },
] as const;

/**
 * `turn` is the index that forEach passes along; it spaces out the dates of the posts.
 */
function addTalent(talent: (typeof ELSEWHERE)[number], turn: number) {
  const { id, nickname, gender, city, province, cityCode, photo, title, content } = talent;
  // The photo decides the sport, so the profile, the post and its topic cannot disagree about it.
  const { sportId } = photo;
  const avatar = unusedAvatar(gender);
  // Well before the oldest of these posts, which is 66 days old, so nobody writes before joining.
  const joinedAt = now() - 300 * DAY;
  // The eight fixed digits and a three-digit id make a number of eleven digits, different for each
  // id. A longer id would break that length.
  addMember({ id, phone: `13800000${id}`, nickname, gender, city, province, avatar, joinedAt });
  certify(id, talent.role);
  // Kept in a variable because its name is used again as the topic of the post below.
  const sport = { sportId, name: SPORT_NAMES[sportId] ?? '', level: 5, ntrp: 0, years: 10, tags: '' };
  changeMatchProfile(id, { bio: talent.bio, sports: [sport] });

  // The three talents get dates 60, 63 and 66 days back. The post, the follows and the likes are
  // all made inside this callback, so they share that date.
  daysAgo(60 + turn * 3, () => {
    // Stored as published right away, without submitPost, so no review timer starts and no verdict
    // is sent. The views are 31 for each fan: 17 fans give 527.
    const post = posts.add({
      authorId: id,
      state: 'published',
      title,
      content,
      images: [photo.url],
      cover: photo.url,
      videoUrl: '',
      imageRatio: photo.height / photo.width,
      category: 'guide',
      sportId,
      topics: [sport.name],
      placeName: '',
      city,
      cityCode,
      views: talent.fans * 31,
      writtenAt: now(),
    });
    // Each talent draws on the same front part of the crowd, so the first members follow all
    // three.
    CROWD.slice(0, talent.fans).forEach((fan, place) => {
      toggleFollow(fan.id, id);
      // Every fourth fan, beginning with the first, follows without liking. Of 17 fans, places 0,
      // 4, 8, 12 and 16 are skipped, which leaves 12 likes.
      if (place % 4 > 0) toggleReaction('like', post.id, fan.id);
    });
  });
}

export function seedTalents(): void {
  ELSEWHERE.forEach(addTalent);
  // The list also covers members of the crowd, whose certificates come from seedMembers; a
  // portrait alone puts nobody on the talent list.
  for (const portrait of PORTRAITS) talentPortraits.add(portrait);
}
