/*
 * Answers members' requests about their motion analyses: the people they keep, the clips they
 * submit and the reports and posters that result. Handlers first settle who is calling and fetch
 * the record through a check that it belongs to that member, then read and check the input, and
 * only then change anything. Refusals are used as expressions, so the code after them relies on
 * refuse not returning. Replies are mostly shaped by the wire functions, while judging happens
 * behind queueAnalysis.
 */
import type { Member } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { platformPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { storedFile } from '../../services/upload/files.ts';
import { firstFrameOf } from '../../services/upload/snapshot.ts';
import { answerAbout } from './answers.ts';
import { addAnalysis, queueAnalysis } from './judging.ts';
import {
  addPerson,
  analyses,
  analysesOf,
  isDefault,
  persons,
  personsOf,
  RELATIONS,
  removePerson,
} from './records.ts';
import { buildPoster, POSTER_PATH, progressStory, reportStory, servePoster } from './sharing.ts';
import { MAX_SOURCE_SEC, shotsOf, SPORTS, type Sport } from './sports.ts';
import { analysisToWire, optionsToWire, personToWire, statsToWire } from './wire.ts';

const NAME_MAX = 20;

const sportOf = (call: Call) =>
  SPORTS.find(({ key }) => key === (call.text('sport') || 'tennis')) ?? refuse('暂不支持这个运动项目');

/**
 * The field names the input that holds the id, since analyze sends it as profile_id beside its
 * other inputs.
 */
function ownPerson(call: Call, field = 'id') {
  const { id } = requireMember(call);
  return persons.need(call.int(field), ({ memberId }) => memberId === id);
}

/** The person who is asked for, or the default one when they are unknown or gone. */
function shownPerson(call: Call) {
  // Searching the member's own people means that another member's id falls back to the default
  // like an unknown one. The result is undefined while the member has nobody yet.
  const own = personsOf(requireMember(call).id);
  return own.find(({ id }) => id === call.int('profile_id')) ?? own[0];
}

/**
 * Creates the member's first person when an analysis needs one. The nickname serves as the name
 * from then on and can be edited like any other.
 */
const defaultPerson = ({ id, nickname }: Member) =>
  personsOf(id)[0] ??
  addPerson({ memberId: id, name: nickname, relation: 'self', birthYear: 0, hand: 'right', note: '' });

function ownAnalysis(call: Call) {
  const { id } = requireMember(call);
  return analyses.need(call.int('id'), ({ person }) => person.memberId === id);
}

/**
 * For actions that need verdicts: a pending or failed analysis is refused, because its marks would
 * be empty.
 */
function ownReport(call: Call) {
  const analysis = ownAnalysis(call);
  return analysis.state === 'done' ? analysis : refuse('分析还没有完成');
}

function readPerson(call: Call) {
  const name = call.text('name').trim() || refuse('请填写名字');
  // Array.from counts code points, so a character outside the basic plane, such as many emoji,
  // counts once instead of twice as with length.
  if (Array.from(name).length > NAME_MAX) refuse(`名字不能超过 ${NAME_MAX} 个字`);
  return {
    name,
    relation: RELATIONS.has(call.text('relation')) ? call.text('relation') : refuse('请选择关系'),
    birthYear: call.int('birth_year'),
    hand: call.text('dominant_hand') === 'left' ? ('left' as const) : ('right' as const),
    note: call.text('note').trim(),
  };
}

/** MP4 and QuickTime name their first box; WebM has a signature. */
const isVideo = (bytes: Buffer) =>
  /^(ftyp|moov|mdat|wide|free)$/.test(bytes.toString('latin1', 4, 8)) ||
  bytes.toString('hex', 0, 4) === '1a45dfa3';

function readVideo(call: Call) {
  // Only the path is kept, so the stored url does not depend on the host it was sent with. Text
  // that is no absolute URL parses to null and ends up as an empty path, which is refused below.
  const url = URL.parse(call.text('video_url'))?.pathname ?? '';
  const bytes = url.startsWith('/files/') ? storedFile(url.slice('/files/'.length)) : refuse('请先上传视频');
  // Has to come before firstFrameOf, which expects a video.
  if (!isVideo(bytes)) refuse('这个文件不是视频，请换一个视频再试');
  return { url, cover: firstFrameOf(bytes), bytes: bytes.length };
}

function readClip(call: Call, { maxClipSec }: Sport) {
  const durationMs = call.int('duration_ms');
  const startMs = call.int('clip_start_ms');
  // An end of 0 means the end of the video. With a duration of 90000 and a start of 30000 the clip
  // is 60 seconds: allowed for tennis, too long for a sport limited to 20.
  const endMs = call.int('clip_end_ms') || durationMs;
  if (durationMs > MAX_SOURCE_SEC * 1000) refuse(`视频不能超过 ${MAX_SOURCE_SEC / 60} 分钟`);
  // Also catches a duration of 0, since the end is then 0 and cannot lie after the start.
  if (startMs < 0 || endMs <= startMs || endMs > durationMs) refuse('分析区间不正确');
  if (endMs - startMs > maxClipSec * 1000) refuse(`分析的一段不能超过 ${maxClipSec} 秒`);
  return { startMs, endMs };
}

export const motionRoutes: Routes = {
  'GET /v1/platform/motion/options': (call) => optionsToWire(sportOf(call), requireMember(call).id),

  'GET /v1/platform/motion/profiles': (call) => ({
    list: personsOf(requireMember(call).id).map(personToWire),
  }),
  'POST /v1/platform/motion/profiles': (call) =>
    personToWire(addPerson({ memberId: requireMember(call).id, ...readPerson(call) })),
  'PUT /v1/platform/motion/profiles/:id': (call) =>
    personToWire(persons.update(ownPerson(call), readPerson(call))),
  'DELETE /v1/platform/motion/profiles/:id'(call) {
    // The default is the member's first person, so removing it would silently make the next one
    // the default.
    const person = ownPerson(call);
    if (isDefault(person)) refuse('默认档案不能删除');
    removePerson(person);
  },
  'POST /v1/platform/motion/profiles/:id/progress-poster'(call) {
    // Undefined before the second report, and then no poster is built.
    const story = progressStory(ownPerson(call));
    return story && buildPoster(story, call.origin);
  },

  'POST /v1/platform/motion/analyze'(call) {
    const member = requireMember(call);
    const sport = sportOf(call);
    // The fields are evaluated in order and the person comes last, because defaultPerson may add
    // one. A refused shot, video or clip therefore adds neither a person nor an analysis.
    const analysis = addAnalysis({
      sport,
      shot: shotsOf(sport).has(call.text('shot_type'))
        ? call.text('shot_type')
        : refuse('这个项目没有该动作'),
      video: readVideo(call),
      clip: readClip(call, sport),
      person: call.has('profile_id') ? ownPerson(call, 'profile_id') : defaultPerson(member),
    });
    queueAnalysis(analysis);
    return analysisToWire(analysis);
  },

  'GET /v1/platform/motion/stats': (call) => statsToWire(requireMember(call).id, shownPerson(call)),
  'GET /v1/platform/motion/list'(call) {
    // The index gives the oldest first and the list shows the newest first. toReversed works on a
    // copy, so the order of the index is not disturbed.
    const { rows, page } = platformPage(call, analysesOf(shownPerson(call)?.id ?? 0).toReversed());
    return { list: rows.map(analysisToWire), page };
  },

  'GET /v1/platform/motion/:id': (call) => analysisToWire(ownAnalysis(call)),
  'DELETE /v1/platform/motion/:id': (call) => analyses.remove(ownAnalysis(call).id),
  'POST /v1/platform/motion/:id/retry'(call) {
    const analysis = ownAnalysis(call);
    // Only a failed analysis is queued again; a pending or done one is returned as it is, so
    // repeated requests do no extra work.
    if (analysis.state === 'failed') queueAnalysis(analysis);
    return analysisToWire(analysis);
  },
  'POST /v1/platform/motion/:id/feedback'(call) {
    // A later vote replaces the earlier one.
    ownReport(call).feedback = call.flag('useful') ? 'useful' : 'useless';
  },
  'POST /v1/platform/motion/:id/ask': (call) => ({
    answer: answerAbout(ownReport(call), call.text('question').trim() || refuse('请输入问题')),
  }),
  'POST /v1/platform/motion/:id/poster': (call) => buildPoster(reportStory(ownReport(call)), call.origin),
  // Asks for no member: a poster is fetched by its random name alone, so it can be shown wherever
  // the note is read.
  [`GET ${POSTER_PATH}/:name`]: (call: Call) => servePoster(call.text('name')),
};
