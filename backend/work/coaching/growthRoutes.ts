/*
 * Serves the growth records that coaches write after lessons: listing them, finding seats still
 * without one, opening, filling in and moving them through their states. Handlers check the
 * caller's right first, and those that work on one record or seat then look it up against the
 * lessons the caller may reach. Field input passes through valueIn before it is stored, while
 * required fields are enforced later, in move, which makes the state changes. The drafting and
 * polishing routes only return text, so nothing from them is kept until the client sends it back
 * with PATCH.
 */
import { endMinutesOf, isDay, minutesOf } from '../../core/clock.ts';
import { trainees } from '../../core/memberFiles.ts';
import { maskedPhone, members } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import type { Input } from '../../http/Input.ts';
import { listPage } from '../../http/paging.ts';
import { requireRight, type Acting } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import type { Lesson } from '../../platform/course/records.ts';
import { reviewOf } from '../../platform/course/reviews.ts';
import { enrolledIn } from '../../platform/signup/places.ts';
import { dayOfSession, enrollmentsOf, type Enrollment } from '../../platform/signup/records.ts';
import {
  growthOf,
  growthRecords,
  growthTemplates,
  isBlank,
  isUntouched,
  openGrowth,
  publishGrowth,
  type GrowthField,
  type GrowthRecord,
  type GrowthValue,
} from '../../platform/training/records.ts';
import { phoneOf } from '../members/records.ts';
import { lessonsInScope, requireLesson, requireSeat } from '../plans/finding.ts';
import { attendeeNameOf, fileOfSeat } from '../plans/wire.ts';
import { composeFrom, polished } from './drafting.ts';

type State = GrowthRecord['state'];

/**
 * The numbers clients send and receive. Inside the server a state is its name, so filters and
 * moves translate through this table.
 */
const STATUS = { draft: 1, submitted: 2, published: 3, returned: 4 } as const;
const STATE_TEXT = { draft: '待编写', submitted: '待审核', published: '已发布', returned: '已驳回' };
/**
 * The moves allowed from each state. A draft must pass through submitted before it can be
 * published, and going from published back to submitted is the withdrawal that makes a record
 * editable again.
 */
const NEXT: Record<State, State[]> = {
  draft: ['submitted'],
  returned: ['submitted'],
  submitted: ['published', 'returned'],
  published: ['submitted'],
};
const MEMBER_STATUS = { unread: 1, read: 2, replied: 3 } as const;
const MOST_STARS = 5;

const requireWriter = (call: Call) => requireRight(call, 'growth.edu_growth_create', 'edu:growth:create');

const requireReader = (call: Call) =>
  requireRight(call, 'growth.edu_growth_create /growth', 'edu:growth:create');

function requireRecord(acting: Acting, call: Call): GrowthRecord {
  const record = growthRecords.need(call.int('id'));
  // The result is dropped: the call is here so that a record is checked against its lesson before
  // it is handed out.
  requireLesson(acting, record.seat.session.id);
  return record;
}

/**
 * Submitted records may still be edited. Published ones must first be moved back to submitted
 * through the status route.
 */
function requireEditable(call: Call): GrowthRecord {
  const record = requireRecord(requireWriter(call), call);
  return record.state === 'published' ? refuse('教学反馈已发布，请先撤回再修改') : record;
}

/**
 * A seat with no record at all counts as still to write, which the pending list relies on. The
 * workbench uses the same rule for its count of open records.
 */
export const isToWrite = (record?: GrowthRecord) =>
  !record || record.state === 'draft' || record.state === 'returned';

function studentToWire(seat: Enrollment) {
  const file = fileOfSeat(seat);
  return {
    traineeName: trainees.get(seat.traineeId ?? 0)?.name,
    memberName: file.name,
    memberPhoneMasked: maskedPhone(phoneOf(file)),
    scheduleId: seat.session.id,
    scheduleName: seat.session.name,
  };
}

/**
 * Start first, then end: callers destructure the pair by position.
 */
const minutesOfLesson = ({ startsAt, endsAt }: Pick<Lesson, 'startsAt' | 'endsAt'>) => [
  minutesOf(startsAt),
  endMinutesOf(endsAt),
];

/**
 * An unread record reports 1 even if the member has already reviewed the lesson, because readAt is
 * tested before the review.
 */
const summaryToWire = ({ id, seat, state, template, readAt }: GrowthRecord) => ({
  ...studentToWire(seat),
  id,
  status: STATUS[state],
  scheduleDate: dayOfSession(seat.session),
  templateName: template.name,
  // A member answers by reviewing the lesson.
  memberStatus: MEMBER_STATUS[!readAt ? 'unread' : reviewOf(seat) ? 'replied' : 'read'],
});

const bodyToWire = (values: [string, GrowthValue][]) =>
  values.map(([fieldKey, fieldValue]) => ({ fieldKey, fieldValue }));

/**
 * Sends the template's fields next to the values, so a client can draw the form from this one
 * answer. A radar dimension's label goes out as name.
 */
function recordToWire(record: GrowthRecord) {
  const { template, seat, values } = record;
  const [scheduleStartMin, scheduleEndMin] = minutesOfLesson(seat.session);
  return {
    ...summaryToWire(record),
    scheduleStartMin,
    scheduleEndMin,
    growthTplId: template.id,
    templateEnableAi: template.withAi,
    templateFields: template.fields.map((field) => ({
      fieldKey: field.key,
      fieldLabel: field.label,
      fieldType: field.type,
      required: field.required,
      helpText: field.help,
      placeholder: field.placeholder,
      options: field.options,
      radarDimensions: field.dimensions?.map(({ key, label, max }) => ({ key, name: label, max })),
    })),
    body: bodyToWire(Object.entries(values)),
  };
}

function valueIn(entry: Input, { type, label, options = [], dimensions = [] }: GrowthField): GrowthValue {
  const typed = entry.text('fieldValue').trim();
  // Blank input passes every check, so a half-filled form can be saved. A rating of "6" is
  // refused, but an empty one is stored as empty.
  const checked = (valid: boolean, fault: string) =>
    valid || !typed ? typed : refuse(`「${label}」${fault}`);
  // Scores are whole numbers starting at 1; zero and fractions fail.
  const within = (score: number, max: number) => Number.isInteger(score) && score >= 1 && score <= max;
  switch (type) {
    case 'number':
      // Unsigned decimals only: "17.8" passes, while "-3" and ".5" are refused.
      return checked(/^\d+(\.\d+)?$/.test(typed), '请填写数字');
    case 'date':
      return checked(isDay(typed), '请按 YYYY-MM-DD 填写');
    case 'rating':
      return checked(within(Number(typed), MOST_STARS), '评分不正确');
    case 'select':
      return checked(options.includes(typed), '没有这个选项');
    case 'multiselect':
      // Unlike select, options the template does not know are dropped without a refusal.
      return entry
        .list('fieldValue')
        .map(String)
        .filter((option) => options.includes(option));
    case 'radar': {
      const scores = entry.record('fieldValue');
      // Runs over the template's dimensions, so foreign keys are ignored. A score outside 1 to max
      // is left out, and the other dimensions are still saved.
      const given = dimensions.filter(({ key, max }) => within(scores.int(key), max));
      return Object.fromEntries(given.map(({ key }) => [key, scores.int(key)]));
    }
    default:
      return typed;
  }
}

function move(acting: Acting, record: GrowthRecord, status: number): void {
  // Unknown numbers and moves not allowed from here end in the same refusal. A draft sent status 3
  // fails, since the only way on from draft is 2.
  const state =
    NEXT[record.state].find((next) => STATUS[next] === status) ??
    refuse(`这份教学反馈当前${STATE_TEXT[record.state]}，不能这样操作`);
  if (state === 'returned' && acting.portal === 'coach') refuse('只有门店可以退回教学反馈', 403);
  // Required fields are checked on submitting and again on publishing, because a submitted record
  // can still be edited in between. Sending a record back or withdrawing it must work even with
  // gaps.
  if (state !== 'returned' && record.state !== 'published') {
    const missing = record.template.fields.find(
      ({ key, required }) => required && isBlank(record.values[key]),
    );
    if (missing) refuse(`请填写「${missing.label}」`);
  }
  // Publishing goes through its own function; the other moves just store the new state.
  if (state === 'published') publishGrowth(record);
  else growthRecords.update(record, { state });
}

/**
 * One hit is enough among the attendee's name, the file's name, the member's nickname and the
 * phone number.
 */
function matches({ seat }: GrowthRecord, keyword: string): boolean {
  const file = fileOfSeat(seat);
  return [attendeeNameOf(seat), file.name, members.need(seat.memberId).nickname, phoneOf(file)].some((said) =>
    said.includes(keyword),
  );
}

export const growthRoutes: Routes = {
  'GET /api/growth/records'(call) {
    const acting = requireReader(call);
    const statuses = call.ints('status');
    const keyword = call.text('keyword').trim();
    // A given scheduleId narrows the list to that one lesson. Otherwise the lessons in scope are
    // used in reverse order; toReversed makes a copy and leaves the source array as it was.
    const taught = call.has('scheduleId')
      ? [requireLesson(acting, call.int('scheduleId'))]
      : lessonsInScope(acting, call).toReversed();
    const found = taught
      .flatMap((lesson) => enrollmentsOf(lesson).flatMap((seat) => growthOf(seat) ?? []))
      .filter((record) => statuses.length === 0 || statuses.includes(STATUS[record.state]))
      .filter((record) => call.text('todo') !== 'writing' || isToWrite(record))
      .filter((record) => !keyword || matches(record, keyword));
    return listPage(call, found, call.text('view') === 'summary' ? summaryToWire : recordToWire);
  },

  'GET /api/growth/pending'(call) {
    // Lists seats, not records, since many have no record yet. Those with a draft or a returned
    // record stay in the list and carry hasDraft.
    const seats = lessonsInScope(requireReader(call), call)
      .flatMap((lesson) => enrolledIn(lesson))
      // Students on a trial get a trial's feedback instead.
      .filter((seat) => seat.rollCall?.answer === 'present' && !seat.trial && isToWrite(growthOf(seat)));
    return listPage(call, seats, (seat) => {
      // The masked number goes out as memberPhone in this list, so it is renamed on the way.
      const { memberPhoneMasked: memberPhone, ...student } = studentToWire(seat);
      const [startMin, endMin] = minutesOfLesson(seat.session);
      return { ...student, memberPhone, enrollmentId: seat.id, startMin, endMin, hasDraft: !!growthOf(seat) };
    });
  },

  'POST /api/growth/records'(call) {
    const acting = requireWriter(call);
    const seat = requireSeat(acting, call.int('scheduleOrderId'));
    // An untouched record is handed back again, so pressing the button twice does not open a
    // second one.
    const waiting = growthOf(seat);
    return { id: waiting && isUntouched(waiting) ? waiting.id : openGrowth(seat, acting.staff.id).id };
  },

  'POST /api/growth/records/ai'(call) {
    const { business } = requireWriter(call);
    // The extra condition limits the lookup to templates of the caller's own business.
    const template = growthTemplates.need(
      call.int('growthTplId'),
      ({ businessId }) => businessId === business.id,
    );
    if (!template.withAi) refuse('该模板未启用 AI 辅助');
    const notes = call.text('prompt').trim() || refuse('请先写几句本节课的情况');
    // Blank values are left out, so a client that merges this body does not wipe fields the notes
    // said nothing about.
    return { body: bodyToWire(composeFrom(notes, template).filter(([, value]) => !isBlank(value))) };
  },

  'GET /api/growth/records/:id': (call) => recordToWire(requireRecord(requireReader(call), call)),

  'PATCH /api/growth/records/:id'(call) {
    const record = requireEditable(call);
    // Entries with a key the template lacks are skipped. A refusal in valueIn comes before the
    // update, so one bad entry leaves the whole record unchanged.
    const sent = call.records('body').flatMap((entry) => {
      const field = record.template.fields.find(({ key }) => key === entry.text('fieldKey'));
      // Pictures are put in from the web console.
      return field && field.type !== 'image' ? [[field.key, valueIn(entry, field)]] : [];
    });
    // Fields that were not sent keep their stored value, while a field sent empty is overwritten
    // with empty.
    growthRecords.update(record, { values: { ...record.values, ...Object.fromEntries(sent) } });
  },

  'POST /api/growth/records/:id/status'(call) {
    const acting = requireWriter(call);
    // Uses requireRecord and not requireEditable, because a published record has to get through
    // here to be withdrawn.
    move(acting, requireRecord(acting, call), call.int('status'));
  },

  'POST /api/growth/records/:id/polish'(call) {
    const record = requireEditable(call);
    if (!record.template.withAi) refuse('该模板未启用 AI 辅助');
    const field =
      record.template.fields.find(({ key }) => key === call.text('fieldKey')) ?? refuse('模板里没有这个字段');
    return { text: polished(call.text('text'), field, record) || refuse('请先写几句内容') };
  },
};
