/*
 * Fills the hosts, extensions and phone calls with sample data for the stores. The lines come
 * first, because each call looks up its store's host to learn which of our numbers it ran on. Then
 * come a few calls with fixed ids, the calls behind advisors' follow-up notes, and a generated
 * month for members. They all pass through one function that supplies defaults and the analysis.
 * Stores, staff, member files, leads and follow-ups must be in their tables before this runs.
 */
import { PEOPLE, STORE } from '../../core/cast.ts';
import { MINUTE, momentOf, now, today } from '../../core/clock.ts';
import { filesOfBusiness } from '../../core/memberFiles.ts';
import { members } from '../../core/people.ts';
import { isActive, staffIdOf, staffMembers } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { LEAD } from '../leads/cast.ts';
import { FOLLOW_TYPE, followUps, leads, type FollowUp, type Lead } from '../leads/records.ts';
import { analyse } from './analysis.ts';
import { CALL, EXTENSION, HOST } from './cast.ts';
import { CONVERSATION, type Conversation } from './conversations.ts';
import {
  extensions,
  hosts,
  phoneCalls,
  PROVIDER_400,
  TEL_STATUS,
  type Extension,
  type Host,
  type PhoneCall,
} from './records.ts';
import { namesOn } from './wire.ts';

const { chaoyang, haidian, wangjing, xuhui, fengtai } = STORE;
const { on, off } = TEL_STATUS;
/**
 * With two turns a day this makes turns 0 to 55, so the oldest falls 27 days before today.
 */
const DAYS_OF_CALLS = 28;

/**
 * The order matters to callers: the first advisor becomes the default for a line. A store without
 * active advisors gives an empty list, which callers turn into a null `staffId`.
 */
const advisorsAt = (storeId: number) =>
  staffMembers
    .where((staff) => isActive(staff) && staff.role === 'advisor' && staff.storeIds?.includes(storeId))
    .map(({ id }) => id);

function seedLines() {
  const manager = staffIdOf(PEOPLE.manager);
  const academic = staffIdOf(PEOPLE.academic);
  const advisor = staffIdOf(PEOPLE.advisor);
  // `fields` is spread last, so it beats each default, and an explicit null beats it too.
  const host = (storeId: number, remark: string, fields: Pick<Host, 'number'> & Partial<Host>) => {
    const { businessId } = stores.need(storeId);
    const staffId = advisorsAt(storeId)[0] ?? null;
    return hosts.add({ businessId, storeId, remark, provider: 'landline', status: on, staffId, ...fields });
  };
  // A key may lead to another store than its host's. The advisors are then taken from the store in
  // `fields`, so that the people who answer work where the call is sent.
  const extension = ({ id, storeId }: Host, key: number, fields: Partial<Extension>) => {
    const staffIds = advisorsAt(fields.storeId ?? storeId);
    // Only the 400 hotline gets `agents`; an ordinary host gets `users`, whose weights fall with
    // their place: 6, 4 and 2 for the first three.
    const answering =
      id === HOST.hotline.id
        ? { users: [], agents: staffIds.map((staffId) => ({ staffId, status: on })) }
        : { users: staffIds.map((staffId, index) => ({ staffId, weight: 6 - 2 * index })), agents: [] };
    const usual = { name: '', remark: '', status: on, staffId: staffIds[0] ?? null, ...answering };
    extensions.add({ hostId: id, storeId, key, ...usual, ...fields });
  };

  const hotline = host(chaoyang, '全国客服热线', {
    ...HOST.hotline,
    provider: PROVIDER_400,
    staffId: manager,
  });
  const frontDesk = host(chaoyang, '朝阳公园店总机', { ...HOST.frontDesk, staffId: academic });
  host(chaoyang, '暑期招生专线', { ...HOST.switchedOff, status: off });
  extension(hotline, 1, { id: EXTENSION.hotlineKey, name: '朝阳公园店', remark: '课程和订场咨询' });
  extension(frontDesk, 1, { id: EXTENSION.sales, remark: '课程咨询' });
  // This `users` list replaces the derived one, so the store's advisors do not answer on this key.
  extension(frontDesk, 0, { remark: '前台', staffId: academic, users: [{ staffId: academic, weight: 10 }] });
  extension(frontDesk, 12, { remark: '夏令营报名', status: off, staffId: advisor, users: [] });
  extension(hotline, 2, { storeId: haidian, name: '中关村店', remark: '课程和订场咨询' });
  extension(hotline, 3, { storeId: wangjing, name: '望京店', remark: '羽毛球、乒乓球' });
  extension(hotline, 5, { storeId: xuhui, name: '徐汇滨江店', remark: '筹备中', status: off });
  const agents = [
    { staffId: manager, status: on },
    { staffId: null, status: off },
  ];
  extension(hotline, 9, { name: '投诉与建议', remark: '店长接听', staffId: manager, agents });
  extension(host(haidian, '中关村店总机', HOST.haidian), 1, { remark: '课程咨询' });
  extension(host(wangjing, '望京店总机', { number: '01064718841' }), 1, { remark: '订场和课程' });
  extension(host(fengtai, '丰台店总机', { number: '01063825503' }), 1, { remark: '订场和课程' });
  // The explicit null survives the default `on`, which gives the one host that nobody has set up.
  host(xuhui, '', { number: '02154962600', status: null });
}

type Placed = Pick<PhoneCall, 'storeId' | 'customerNo' | 'startedAt'> & Partial<PhoneCall>;

/** A call with a recording is analysed at once, unless it names its `analysis`. */
export function placeCall(fields: Placed): void {
  // The store's ordinary number is preferred; a store that has none shows the hotline's instead.
  const { storeId, recording = null, startedAt } = fields;
  const host = hosts.find((one) => one.storeId === storeId && one.provider !== PROVIDER_400);
  // The minute of the day, 0 to 1439, stands in for chance, so equal start times give equal
  // figures. Minute 100 gives 5 seconds of ringing with a recording, 18 without, and a start 40
  // seconds later.
  const variety = Math.floor(startedAt / MINUTE) % 1440;
  // `fields` overrides the defaults, but `startedAt` is set after it, or the added seconds would
  // be lost.
  const call = phoneCalls.add({
    direction: recording?.direction ?? 'in',
    ourNo: host?.number ?? HOST.hotline.number,
    staffId: null,
    leadId: null,
    fileId: null,
    ringSeconds: recording ? 4 + (variety % 9) : 18 + (variety % 20),
    talkSeconds: recording?.seconds ?? 0,
    endStatus: 'ok',
    hungUpSide: fields.direction === 'out' || recording?.direction === 'out' ? 'seat' : 'user',
    satisfaction:
      recording?.direction === 'in' ? (recording === CONVERSATION.courtPrice ? '一般' : '满意') : '',
    recording,
    analysis: null,
    ...fields,
    startedAt: startedAt + ((variety * 7) % 60) * 1000,
  });
  // Testing for the key, not its value, lets a caller pass `analysis: null` and keep the call
  // unanalysed. This waits until the call is stored, because the names are looked up from the
  // finished record.
  if (recording && !('analysis' in fields)) call.analysis = analyse(recording.turns, namesOn(call));
}

export const withLead = ({ id, phone, storeId, advisorId }: Lead) => ({
  leadId: id,
  customerNo: phone,
  storeId: storeId ?? chaoyang,
  staffId: advisorId,
});

function seedNamedCalls() {
  const lead = (id: number) => withLead(leads.need(id));
  // Counting from yesterday's midnight keeps these calls in the past at any hour of today: 1228
  // minutes is 20:28.
  const yesterday = (minutes: number) => momentOf(today(-1), minutes);
  const { renewal, beginner, voicemail } = CONVERSATION;
  placeCall({
    id: CALL.notAnalysed,
    ...lead(LEAD.converted.id),
    startedAt: yesterday(1228),
    recording: renewal,
    analysis: null,
  });
  placeCall({
    id: CALL.analysisFailed,
    ...lead(LEAD.locked.id),
    startedAt: yesterday(1162),
    recording: beginner,
    analysis: { aiTaskStatus: 'FAILED', summary: '分析失败：转写服务超时' },
  });
  placeCall({
    id: CALL.voicemail,
    ...lead(LEAD.overdue.id),
    startedAt: yesterday(1047),
    recording: voicemail,
  });
  // With no recording the talk time stays 0 and no analysis is made; with no lead or file, the
  // customer is looked up by number.
  placeCall({
    id: CALL.missed,
    storeId: chaoyang,
    customerNo: '17710358264',
    startedAt: yesterday(1391),
    endStatus: 'notWorkTime',
  });
}

/**
 * The first pattern that matches wins, so a note that fits two takes the upper one.
 */
const TALK_BEHIND_NOTE: [RegExp, Conversation][] = [
  [/启蒙班/, CONVERSATION.childClass],
  [/长期订场/, CONVERSATION.weeklyCourt],
  [/零基础/, CONVERSATION.beginner],
  [/球友/, CONVERSATION.partners],
  [/私教改发球/, CONVERSATION.privateLesson],
  [/场地价格/, CONVERSATION.courtPrice],
  [/别家/, CONVERSATION.declined],
];

/** The call that an advisor wrote this note about. */
function seedCallBehind({ leadId, staffId, content, followType, call, at }: FollowUp) {
  const lead = leads.get(leadId ?? 0);
  if (!lead) return;
  // The note's author replaces the lead's own advisor, and the call starts five minutes before the
  // note was written.
  const placed = { ...withLead(lead), staffId, startedAt: at - 5 * MINUTE };
  const recording = TALK_BEHIND_NOTE.find(([noted]) => noted.test(content))?.[1];
  // A call logged with the note decides the figures, and the matched recording is then left out. A
  // duration of 0 counts as not answered.
  if (call) {
    placeCall({
      ...placed,
      direction: call.direction,
      talkSeconds: call.duration,
      endStatus: call.duration ? 'ok' : 'notAnswer',
    });
  } else if (recording && (followType === FOLLOW_TYPE.phone || recording.direction === 'out')) {
    // Reached for a note of the phone type, or for one whose recording is outgoing; another note
    // leaves no call.
    placeCall({ ...placed, recording });
  }
}

/**
 * Direction and ending are kept in pairs, so that an incoming call cannot end as `busy`.
 */
const UNANSWERED = [
  ['out', 'notAnswer'],
  ['in', 'ringingGiveUp'],
  ['out', 'busy'],
  ['in', 'ivrGiveUp'],
  ['out', 'powerOff'],
] as const;

function seedMembersCalls(storeId: number) {
  const files = filesOfBusiness(stores.need(storeId).businessId).filter((file) => file.storeId === storeId);
  const advisors = advisorsAt(storeId);
  const { booking, renewal, partners, voicemail } = CONVERSATION;
  const talks = [booking, null, renewal, partners, null, voicemail, renewal];
  // The step gives 朝阳公园店 56 turns and the other stores 19 each.
  for (let turn = 0; turn < DAYS_OF_CALLS * 2; turn += storeId === chaoyang ? 1 : 3) {
    // Two turns share a day, and the minute stays within 555 to 1214, from 9:15 to 20:14.
    const startedAt = momentOf(today(-Math.floor(turn / 2)), 555 + ((turn * 227 + storeId * 31) % 660));
    // Without files the remainder is NaN and the lookup finds nothing, so the turn is skipped
    // below.
    const file = files[(turn * 7) % files.length];
    if (!file || startedAt > now() - 5 * MINUTE) continue;
    const staffId = advisors[turn % advisors.length] ?? null;
    const placed = {
      storeId,
      startedAt,
      staffId,
      fileId: file.id,
      customerNo: members.need(file.memberId).phone,
    };
    // Turn 1 meets a null talk and becomes an incoming `ringingGiveUp`; turn 4 becomes an outgoing
    // `powerOff`.
    const recording = talks[turn % talks.length];
    const [direction, endStatus] = UNANSWERED[turn % UNANSWERED.length] ?? UNANSWERED[0];
    placeCall(recording ? { ...placed, recording } : { ...placed, direction, endStatus });
  }
}

export function seed(): void {
  seedLines();
  seedNamedCalls();
  followUps.all().forEach(seedCallBehind);
  [chaoyang, haidian, wangjing, fengtai].forEach(seedMembersCalls);
}
