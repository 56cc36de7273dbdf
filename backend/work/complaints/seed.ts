/*
 * Fills the store with past complaints and the handling they received. Each entry of `SEEDED` is
 * paired by position with a member enrolled in the camp lesson, and the complaint is added first
 * so that its steps can refer to it. The steps go through `addStep` under a backdated clock, so
 * they get the same action texts and status changes as live handling.
 */
import { PEOPLE, STORE } from '../../core/cast.ts';
import { backdated, HOUR, momentOf, today } from '../../core/clock.ts';
import { NOTE_PICTURE } from '../../core/pictures.ts';
import { staffOf } from '../../core/staff.ts';
import { lessons } from '../../platform/course/records.ts';
import { enrolledIn } from '../../platform/signup/places.ts';
import { complaints, type Complaint } from '../../platform/support/complaints.ts';
import { PLAN } from '../plans/cast.ts';
import { addStep } from './handling.ts';

/**
 * An entry with neither `reply` nor `endsAs` stays at status 1; with only a reply it ends at 2.
 */
interface Seeded
  extends Pick<Complaint, 'about' | 'content'>, Partial<Pick<Complaint, 'storeId' | 'images' | 'anonymous'>> {
  daysBack: number;
  reply?: string;
  endsAs?: number;
}

const FOLLOWED_UP = 2;
const DEALT_WITH = 3;
const SET_ASIDE = 4;

// prettier-ignore
const SEEDED: Seeded[] = [
  { daysBack: 3, about: 'coach', content: '昨晚的课临时换了场地，教练没有提前通知，我在原来的场地等了一刻钟。', images: [NOTE_PICTURE.emptyCourtAtDusk.url], reply: '非常抱歉让您久等。已经和教练核实，以后换场会提前电话通知每位学员。' },
  { daysBack: 4, about: 'advisor', anonymous: true, content: '已经说过暂时不续卡，一周里还是接到了三次推销电话。' },
  { daysBack: 6, about: 'stadium', content: '女更衣室的热水忽冷忽热，晚上八点以后基本是凉的。', reply: '热水器的温控阀已经更换，欢迎您再来时帮我们检验。', endsAs: DEALT_WITH },
  { daysBack: 9, about: 'company', content: '希望课时卡能在各家门店通用，出差到上海也想上课。', reply: '建议已经转给总部，有进展会第一时间告诉您。' },
  { daysBack: 12, about: 'stadium', content: '周末停车位太少，绕了两圈才停进去，上课迟到了。', reply: '已和公园南门停车场谈妥，会员凭到店码可免费停两小时。', endsAs: DEALT_WITH },
  { daysBack: 15, about: 'stadium', storeId: STORE.haidian, content: '2 号场的球网中间塌了一截，高度明显不够。', reply: '中心带已经换新，并重新量过网高。', endsAs: DEALT_WITH },
  { daysBack: 19, about: 'stadium', anonymous: true, content: '隔壁公园的广场舞音乐太响，能不能让她们小声一点。', endsAs: SET_ASIDE },
  { daysBack: 23, about: 'advisor', content: '办卡时说好送两节体验课，卡里一直没有看到。', reply: '是我们漏登记了，已为您安排，抱歉。', endsAs: DEALT_WITH },
  { daysBack: 28, about: 'coach', content: '小班课上教练接了两次电话，希望上课时间专心一些。', reply: '已和教练谈过，上课期间手机统一放在前台。', endsAs: DEALT_WITH },
  { daysBack: 34, about: 'stadium', content: '饮水机连着两天没有水，前台也没有瓶装水卖。', reply: '已增加每日巡检，前台也备了瓶装水。', endsAs: DEALT_WITH },
  { daysBack: 41, about: 'stadium', content: '下雨后室外场积水很久没人推，订的一小时只打了四十分钟。', reply: '已添置两台推水器，雨停后十分钟内清场。', endsAs: DEALT_WITH },
];

export function seed(): void {
  const managerId = staffOf(PEOPLE.manager).id;
  // The first 20 enrolments are passed over. Enrolments beyond the length of `SEEDED` get no
  // complaint, and with too few enrolments the last entries go unused.
  enrolledIn(lessons.need(PLAN.camp))
    .slice(20)
    .forEach(({ memberId }, index) => {
      const seeded = SEEDED[index];
      if (!seeded) return;
      // `told` keeps just the complaint's own fields, because it is spread into the record below.
      const { daysBack, reply, endsAs, ...told } = seeded;
      // The minute of the day runs from 540 to 1019, so complaints fall between 09:00 and 16:59.
      // Index 4 gives 548 % 480 = 68, which is 10:08.
      const createdAt = momentOf(today(-daysBack), 9 * 60 + ((index * 137) % 480));
      // `told` is spread last so that an entry's own store, pictures or anonymity replace the
      // defaults.
      const complaint = complaints.add({
        memberId,
        storeId: STORE.chaoyang,
        coachId: told.about === 'coach' ? staffOf(PEOPLE.coach).id : null,
        advisorId: told.about === 'advisor' ? staffOf(PEOPLE.advisor).id : null,
        anonymous: false,
        images: [],
        status: 1,
        createdAt,
        ...told,
      });
      // The reply must come before the ending, since each step overwrites the status: the other
      // way round, a settled complaint would fall back to 2.
      if (reply) {
        backdated(createdAt + 2.3 * HOUR, () =>
          addStep(complaint, managerId, FOLLOWED_UP, { content: reply, images: [] }),
        );
      }
      if (endsAs) backdated(createdAt + 25.6 * HOUR, () => addStep(complaint, managerId, endsAs));
    });
}
