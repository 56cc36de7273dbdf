/*
 * Fills the tables with sample tournaments in various states, from open for signup to long
 * finished. Each seed function announces a tournament, offers its events, fills them with entries
 * and posts notices, in that order because each step needs the result of the one before. stage
 * does this for events that also need a draw and a schedule. Match days are given relative to
 * today, so the samples keep their states whenever they are seeded. seedTournaments runs the
 * groups in turn.
 */
import { PEOPLE, STORE } from '../../core/cast.ts';
import { daysAgo, HOUR, momentOf, now, today } from '../../core/clock.ts';
import { stores } from '../../core/stores.ts';
import { TOURNAMENT } from './cast.ts';
import { drawGroups, drawKnockout, scheduleMatches } from './drawing.ts';
import { savedEntrants } from './entrants.ts';
import { matchesIn } from './matches.ts';
import { cancelTournament } from './organizing.ts';
import { partnerPosts } from './partners.ts';
import {
  AUDIENCE,
  CATEGORY,
  FEE_MODE,
  follows,
  GENDER_LIMIT,
  SIGNUP_MODE,
  type Tournament,
} from './records.ts';
import {
  announce,
  entrantOf,
  fill,
  MEN,
  offer,
  post,
  saturday,
  sunday,
  WOMEN,
  type Applicant,
} from './seeding.ts';

const { regular, rival } = PEOPLE;

const CUTR = { seriesCode: 'CUTR', seriesName: 'CUTR分级赛', audience: AUDIENCE.adult };
const CTJ = { seriesCode: 'CTJ', seriesName: 'CTJ积分赛', audience: AUDIENCE.youth };
const CTS = { seriesCode: 'CTS', seriesName: 'CTS', audience: AUDIENCE.adult };
const CPT = { seriesCode: 'CPT', seriesName: 'CPT', audience: AUDIENCE.adult };
const CLUB = { seriesCode: 'CLUB', seriesName: '俱乐部赛' };

/**
 * These three are partial event settings, spread together where an event needs more than one of
 * them.
 */
const FOR_MEN = { genderLimit: GENDER_LIMIT.male };
const FOR_WOMEN = { genderLimit: GENDER_LIMIT.female };
/**
 * The category alone does not ask for a partner; pairSignup is what makes an entry carry one.
 */
const FOR_PAIRS = { category: CATEGORY.double, pairSignup: true };

const KNOCKOUT = '单淘汰，三盘两胜，6:6 抢七';
/**
 * More than a text for display: stage compares the format with this constant to choose the group
 * draw, so a reworded copy would lead to a knockout.
 */
const GROUPS = '两组单循环，小组前两名交叉淘汰；三盘两胜';
// None of those that members book.
const COURTS = ['东区1号场', '东区2号场', '东区3号场'];

/**
 * Spread ahead of a tournament's own fields, so those can replace single texts, as the youth
 * tournament does with its registration note.
 */
const TENNIS_TERMS = {
  rulesText: [
    '一、比赛采用三盘两胜制，每盘 6:6 时抢七，平分后无占先。',
    '二、请提前 20 分钟持有效证件签到，迟到 15 分钟按弃赛处理。',
    '三、半决赛起设主裁，其余场次采用信任制。',
    '四、比赛用球由组委会提供，前四名获得奖杯与奖品。',
  ].join('\n'),
  registrationNote: '请用实名报名，并按真实水平选择项目。',
  refundNote: '报名截止前可自行取消，报名费全额退回；截止后不予退款。',
};

function seedOpen(): void {
  // The second venue is a different store from the one where the tournament is held, so its name
  // and position are copied from that store's record.
  const { name, address, lat, lon } = stores.need(STORE.haidian);
  const open = announce('open', {
    ...CUTR,
    ...TENNIS_TERMS,
    title: '晨光杯业余网球公开赛',
    subtitle: '按级别分组，第一次参赛也能打得尽兴',
    at: STORE.chaoyang,
    days: [saturday(), sunday()],
    scenes: [0, 3, 4],
    isBrand: true,
    coOrganizerName: '朝阳公园球友会',
    subVenues: [{ name, address, lat, lon }],
    views: 12_860,
  });
  const singles = { drawSize: 16, formatDesc: KNOCKOUT };
  // The levels are in tenths, so 25 to 35 stands for 2.5 to 3.5. Eight players go into a draw of
  // 16, which leaves places open.
  fill(offer(open, '女子单打 3.0', 150, { ...singles, ...FOR_WOMEN, levels: [25, 35] }), [
    regular.id,
    ...WOMEN.slice(3, 10),
  ]);
  fill(offer(open, '男子单打 4.0', 150, { ...singles, ...FOR_MEN, levels: [30, 45] }), MEN.slice(1, 11));
  // Built on the settings for pairs, then narrowed to mixed ones; the fee may be paid online or on
  // arrival.
  const mixed = {
    ...FOR_PAIRS,
    genderLimit: GENDER_LIMIT.mixed,
    feeMode: FEE_MODE.onlineOrArrival,
    drawSize: 8,
  };
  // For an event of pairs, each applicant is a couple of member ids instead of a single one.
  fill(offer(open, '混合双打', 240, mixed), [
    [113, 130],
    [115, 134],
    [125, 116],
  ]);
  fill(offer(open, '新秀组单打', 80, singles), [114, 132, 139, 124, 105]);

  // Only the text of this tournament grows; the shared terms stay as they are. The entries above
  // were filed while there were four rules, and an entry keeps its terms as they stood at filing.
  open.rulesText += '\n五、如遇雨雪，比赛移至中关村店室内场，时间不变。';
  post(open, 14, '报名开始', '四个项目即日起接受报名，额满即止。签表将在报名截止次日公布。');
  post(open, 5, '停车与签到', '朝阳公园南门停车场凭参赛凭证免费停 4 小时。签到处设在东区入口，8:30 开放。');
  post(
    open,
    1,
    '规程补充：雨雪天备用场地',
    '如遇雨雪，比赛移至中关村店室内场，时间不变。组委会将在赛前一天 20:00 前通知。',
    { popup: true },
  );

  const wanted: [authorId: number, hoursAgo: number, title: string, content: string, wechat: string][] = [
    [123, 5, '找一位 3.0 左右的女生打混双', '我 3.0，底线比较稳，赛前可以在朝阳公园合练两次。', 'leo_tennis'],
    [138, 28, '混双求搭档，网前可以交给我', '球龄四年，工作日下午都有空练球。', 'nuomi0521'],
    [131, 52, '早场球友组个混双？', '重在参与，输了我请早饭。', ''],
    [140, 99, '第一次参赛，想找位有耐心的搭档', '', 'sunflower40'],
  ];
  // Older posts get more views: 5 hours give 16 and 99 hours give 110. The viewer set is created
  // inside the loop so that no two posts share one.
  for (const [authorId, hoursAgo, title, content, contactWx] of wanted) {
    const shown = { views: 11 + hoursAgo, viewerIds: new Set<number>(), createdAt: now() - hoursAgo * HOUR };
    partnerPosts.add({ tournamentId: open.id, authorId, title, content, contactWx, cover: '', ...shown });
  }
}

/**
 * Both tournaments name an organizerId, so ownTournament lets that member manage them. The regular
 * member enters the rival's tournament and runs the other, and so appears on both sides.
 */
function seedMembersOwn(): void {
  const rivals = announce('rivals', {
    ...CLUB,
    title: '中关村周末夜场擂台赛',
    at: STORE.haidian,
    organizerId: rival.id,
    days: [saturday(1)],
    scenes: [5],
    rulesText: '18:00 集合热身，一盘四局短盘制，胜者守擂。打完一起吃夜宵。',
    refundNote: '截止前取消全额退款。',
    views: 214,
  });
  const ladies = offer(rivals, '女子单打', 0, { ...FOR_WOMEN, signupLimit: 8 });
  fill(ladies, [126, 138]);
  // A second call for the same event adds an entry that is not approved, next to the approved
  // ones.
  fill(ladies, [regular.id], { approve: false });
  offer(rivals, '公开组单打', 60, { signupLimit: 12 });

  const regulars = announce('regulars', {
    title: '朝阳公园球友友谊赛',
    at: STORE.chaoyang,
    organizerId: regular.id,
    days: [sunday(2)],
    scenes: [4],
    rulesText: '9:00 在 3 号场集合，先小组循环再交叉淘汰，每场一盘。场地费现场均摊，球我来带。',
    views: 96,
  });
  // Approved and unapproved entries are mixed in both events, so the organizer has some left to
  // decide on.
  const singles = offer(regulars, '单打', 0, { signupLimit: 8 });
  fill(singles, [101, 104, 106]);
  fill(singles, [102, 105], { approve: false });
  const doubles = offer(regulars, '双打', 0, { ...FOR_PAIRS, signupLimit: 6 });
  fill(doubles, [[115, 125]]);
  fill(doubles, [[124, 140]], { approve: false });
}

function seedYouth(): void {
  const youth = announce('youth', {
    ...CTJ,
    ...TENNIS_TERMS,
    title: '小球王青少年网球积分赛',
    subtitle: 'U10 至 U14，名次计入年度积分',
    registrationNote: '请家长代为报名，签到时出示孩子的身份证或户口本。',
    at: STORE.haidian,
    days: [saturday(1), sunday(1)],
    scenes: [1, 5],
    views: 3420,
  });
  // Taken from the first match day rather than written out, so the age groups stay right in later
  // years.
  const year = Number(youth.days[0].slice(0, 4));
  // The limit is the first day of the year in which the age is reached: for U12 matches in 2030,
  // those born from 2018-01-01 on.
  const under = (age: number) => ({ birthFrom: `${year - age}-01-01`, drawSize: 16, formatDesc: KNOCKOUT });
  const schools = ['中关村第三小学', '海淀实验学校', '芳草地国际学校'];
  // Object keys are texts, hence Number(id), and whole-number keys come in ascending order
  // whatever order they are written in.
  const children = (age: number, gender: number, names: Record<number, string>) =>
    Object.entries(names).map(([id, name], n): Applicant => {
      // The position n varies the date: for age 12 the first child is born on 10 March, twelve
      // years before, and the second on 11 April, eleven years before. The pattern gives valid
      // months up to n = 6, so a list may hold seven children.
      const birthDate = `${year - age + (n % 2)}-0${n + 3}-1${n}`;
      // The remainder deals out the three schools in turn, so a fourth child gets the first school
      // again.
      return [Number(id), { name, gender, birthDate, school: schools[n % schools.length] ?? '' }];
    });
  fill(
    offer(youth, 'U12 男子单打', 120, { ...under(12), ...FOR_MEN }),
    children(12, 1, { 101: '张子墨', 115: '周宇航', 128: '陈一诺', 133: '鲍天佑' }),
  );
  fill(
    offer(youth, 'U14 女子单打', 120, { ...under(14), ...FOR_WOMEN }),
    children(14, 2, { 104: '韩语桐', 111: '刘诗涵', 140: '许念慈' }),
  );
  // Has a signup start of its own, at 10:00 three days from today, so it is still waiting to open
  // while the other events take entries.
  offer(youth, 'U10 绿球组', 80, { ...under(10), signupFrom: momentOf(today(3), 10 * 60) });

  const nephew = { name: '林小满', gender: 1, birthDate: `${year - 11}-06-08`, school: '朝阳实验小学' };
  // The nephew's fields come after the member's and replace the name, gender, birth date and
  // school; phone and ID number remain the member's. Only the member's own record, added next, is
  // the default.
  savedEntrants.add({ ...entrantOf(regular.id), ...nephew, memberId: regular.id, isDefault: false });
  savedEntrants.add({ ...entrantOf(regular.id), memberId: regular.id, isDefault: true });
}

function seedOthers(): void {
  const badminton = announce('badminton', {
    ...CLUB,
    title: '飞羽杯羽毛球挑战赛',
    at: STORE.fengtai,
    days: [sunday()],
    scenes: [0, 2],
    rulesText: '每局 21 分，三局两胜，单淘汰。比赛用球由球馆提供，请自备球拍并穿室内运动鞋。',
    refundNote: TENNIS_TERMS.refundNote,
    views: 1875,
  });
  fill(offer(badminton, '公开组单打', 60, { drawSize: 8 }), [103, 108, 122, 133, 119, 118, 109]);
  fill(offer(badminton, '女子双打', 100, { ...FOR_PAIRS, ...FOR_WOMEN, drawSize: 8 }), [
    [112, 136],
    [138, 124],
  ]);

  // Days are numbers here, so subtracting one from a Saturday gives the Friday before it.
  const external = announce('external', {
    ...CTS,
    title: '城市网球巡回赛·北京站',
    subtitle: '全国十二站，分站冠军直通年终总决赛',
    at: STORE.chaoyang,
    days: [saturday(3) - 1, saturday(3), sunday(3)],
    closes: 7,
    scenes: [3, 0],
    isBrand: true,
    organizerName: '城市网球巡回赛组委会',
    coOrganizerName: '晨光体育',
    signupMode: SIGNUP_MODE.external,
    externalSignupUrl: 'https://example.com/city-tour/beijing',
    rulesText: '本站在巡回赛官网统一报名，按积分排名录取，签表于赛前三天公布。',
    views: 25_400,
  });
  // No entries are filled in for these events, since signup takes place on another site.
  offer(external, '男子单打', 0, { ...FOR_MEN, drawSize: 32 });
  offer(external, '男子双打', 0, { ...FOR_MEN, ...FOR_PAIRS, drawSize: 16 });
  post(external, 6, '竞赛规程与积分办法', '完整规程见巡回赛官网。', {
    linkUrl: 'https://example.com/city-tour/rules',
  });

  const offline = announce('offline', {
    title: '运河三人篮球联赛',
    at: STORE.tongzhou,
    days: [sunday(1), sunday(2)],
    scenes: [3, 1],
    signupMode: SIGNUP_MODE.offline,
    rulesText: '每队 3 至 4 人，由队长到球场前台或致电赛事组报名。每场 10 分钟，先得 21 分者胜。',
    views: 942,
  });
  offer(offline, '成人公开组', 0, { category: CATEGORY.team, drawSize: 12 });

  const closed = announce('closed', {
    ...CLUB,
    title: '匹克球新手欢乐赛',
    at: STORE.chaoyang,
    sportId: 24,
    days: [3],
    closes: 4,
    scenes: [0, 3],
    rulesText: '每局 11 分，现场抽签配对，每人至少打四场。球拍可免费借用。',
    views: 688,
  });
  // A doubles event without pairSignup: the twelve members enter singly, and no entry has a
  // partner.
  fill(
    offer(closed, '轮换双打', 0, { category: CATEGORY.double, drawSize: 12 }),
    [102, 104, 110, 114, 117, 120, 124, 127, 129, 132, 135, 136],
  );

  const cancelled = announce('cancelled', {
    ...CLUB,
    title: '红土体验赛',
    at: STORE.chaoyang,
    days: [6],
    scenes: [2],
    refundNote: TENNIS_TERMS.refundNote,
    views: 431,
  });
  fill(offer(cancelled, '公开组单打', 0, { drawSize: 8 }), [106, 121, 137]);
  // Uses the same function as the organizer's route, so the entries have to be there first: their
  // members are told, and those without an order are cancelled. It would refuse a tournament whose
  // last day had passed, and this one lies six days ahead.
  daysAgo(2, () => cancelTournament(cancelled));
  post(cancelled, 2, '赛事取消', '红土场地的养护比计划慢，本次比赛取消。给大家带来不便，非常抱歉。', {
    popup: true,
  });

  const shanghai = announce('shanghai', {
    ...CUTR,
    ...TENNIS_TERMS,
    title: '徐汇滨江网球分级赛',
    at: STORE.xuhui,
    days: [saturday(1), sunday(1)],
    scenes: [2, 3],
    views: 2106,
  });
  fill(offer(shanghai, '男子单打 3.5', 160, { ...FOR_MEN, drawSize: 16, levels: [30, 40] }), [123, 107]);
  offer(shanghai, '女子单打 3.0', 160, { ...FOR_WOMEN, drawSize: 16, levels: [25, 35] });
}

/** A drawn and scheduled singles event. The players come strongest first. */
function stage(tournament: Tournament, name: string, yuan: number, players: number[], format: string) {
  // The gender limit follows the first player, so the list must be of one gender. The draw is the
  // next power of two: 7 players have a logarithm of about 2.8, rounded up to 3, and get a draw of
  // 8, while 8 players also get 8.
  const event = offer(tournament, name, yuan, {
    genderLimit: entrantOf(players[0] ?? 0).gender,
    drawSize: 2 ** Math.ceil(Math.log2(players.length)),
    formatDesc: format,
  });
  // fill is evaluated as an argument, so the entries exist before the draw that places them. Any
  // format other than GROUPS is drawn as a knockout.
  (format === GROUPS ? drawGroups : drawKnockout)(event, fill(event, players));
  // Comes after the draw, which creates the matches to be scheduled.
  scheduleMatches(event, COURTS);
  return event;
}

function seedDraws(): void {
  const drawn = announce('drawn', {
    ...CPT,
    ...TENNIS_TERMS,
    title: '京城网球精英赛',
    at: STORE.haidian,
    days: [2],
    closes: 4,
    scenes: [5, 1],
    views: 5230,
  });
  // Seven players in a draw of 8 leave one without an opponent in the first round, which the
  // notice below mentions.
  stage(drawn, '男子单打', 200, MEN.slice(0, 7), KNOCKOUT);
  post(drawn, 1, '签表已公布', '一号种子首轮轮空。请各位选手核对场地与场次。');

  // The days run from yesterday to tomorrow, which keeps the tournament in progress whenever the
  // data is seeded.
  const ongoing = announce('ongoing', {
    ...CUTR,
    ...TENNIS_TERMS,
    title: '朝阳公园网球大师赛',
    subtitle: '三天赛程，免费观赛',
    at: STORE.chaoyang,
    days: [-1, 0, 1],
    scenes: [4, 0, 3],
    isBrand: true,
    views: 18_300,
  });
  const men = stage(ongoing, '男子单打', 180, MEN, KNOCKOUT);
  stage(ongoing, '女子单打', 180, WOMEN.slice(0, 8), GROUPS);
  // The sixth match of the men's event, by position; the check below covers a shorter list. The
  // walkover is set on the match itself, after the schedule is made.
  const forfeited = matchesIn(men)[5];
  if (forfeited) forfeited.walkover = 1;
  post(ongoing, 2, '签表与秩序表已公布', '每天 9:00 开赛。“紧跟前场”的场次请提前半小时到场边等候。');
  post(ongoing, 1, '观赛须知', '各场地均可免费观赛，回合进行中请勿走动。');

  const finished = announce('finished', {
    ...CUTR,
    ...TENNIS_TERMS,
    title: '中关村网球积分赛',
    at: STORE.haidian,
    days: [-20, -19],
    scenes: [1, 5],
    views: 7640,
  });
  // The order of the ids is the order of strength that stage expects, so the regular member ranks
  // second here and first in the club cup.
  stage(finished, '女子单打 3.0', 120, [102, regular.id, ...WOMEN.slice(4, 10)], KNOCKOUT);
  stage(finished, '男子单打 4.0', 120, MEN.slice(1, 9), KNOCKOUT);
  post(finished, 18, '比赛圆满结束', '感谢各位选手。名次见签表，积分已计入选手档案。');

  const clubCup = announce('clubCup', {
    ...CLUB,
    title: '晨光会员杯',
    at: STORE.chaoyang,
    days: [-62, -55],
    scenes: [0],
    rulesText: TENNIS_TERMS.rulesText,
    views: 1530,
  });
  stage(clubCup, '女子单打', 0, [regular.id, ...WOMEN.slice(3, 10)], GROUPS);
  stage(clubCup, '男子单打', 0, [rival.id, ...MEN.slice(3, 10)], GROUPS);
}

export function seedTournaments(): void {
  seedOpen();
  seedMembersOwn();
  seedYouth();
  seedOthers();
  seedDraws();
  // Comes last because the tournament it refers to is announced in seedDraws. It is followed
  // without a pin, so it gets no lead in the member's search.
  follows.add({ memberId: regular.id, tournamentId: TOURNAMENT.ongoing, pinned: false });
}
