/*
 * Checks how call records are queried and shown, and how the AI analysis is read. Raw records go
 * through parseCallRecord first, as in the API module, so the tables cover parsing and display
 * together. Many cases use odd input on purpose: wrong types, unknown codes and half-filled
 * results.
 */
import { callAiView, callIntentionTag } from './analysis';
import { callDetailRows, callRecordings, callRecordQuery, canAnalyzeCall } from './records';
import { parseCallRecord } from './types';

test('a range runs from the first to the last moment of its days, and a bad bound is left out', () => {
  const queryOf = (start: string) =>
    callRecordQuery(2, { direction: '', range: { start, end: '2026-05-01' } });
  // Months count from 0 in Date, so 4 is May. The empty direction does not appear in the query at
  // all.
  const rest = { page: 2, pageSize: 10, to: new Date(2026, 4, 1, 23, 59, 59, 999).getTime() };
  expect(queryOf('2026-05-01')).toStrictEqual({ ...rest, from: new Date(2026, 4, 1).getTime() });
  // The first start lacks its leading zeros and the second is no real day. Both drop `from` but
  // keep `to`.
  for (const start of ['2026-5-1', '2026-02-30']) expect(queryOf(start)).toStrictEqual(rest);
});

// 3700.9 seconds make 61 full minutes and 40 seconds, and the minutes do not roll over into hours.
// The text '83' is not a number, so its clock is a dash. 'OUT' in capitals counts as inbound,
// which makes `fromNo` the customer. 'constructor' is a name that every plain object inherits, and
// it must not pass for a known code.
test.each([
  [{ duration: 3700.9 }, { duration: '通话时长:61:40秒' }],
  [{ duration: '83' }, { duration: '通话时长:-秒' }],
  [{ duration: 0 }, { duration: '未接听', hungUpSide: '未知', endStatus: '' }],
  [
    { direction: 'out', fromNo: '010', toNo: '139' },
    { customerNo: '139', ourNo: '010' },
  ],
  [
    { direction: 'OUT', fromNo: '139', toNo: '010', ourNo: '' },
    { customerNo: '139', ourNo: '' },
  ],
  [
    { startedAt: '2026-05-01T09:07:05', endedAt: '昨天', acceptedAt: 0 },
    { startedAt: '2026-05-01 09:07:05', endedAt: '-', acceptedAt: '-' },
  ],
  [
    { endStatus: 'notlnService', customerId: 8 },
    { endStatus: '不在服务区', memberId: '8' },
  ],
  [{ endStatus: 'constructor' }, { endStatus: '未知' }],
])('a call reported as %j reads %j', (raw, values) => {
  const rows = callDetailRows(parseCallRecord(raw));
  // Only the rows named in a case are compared.
  expect(Object.fromEntries(rows.map(({ key, value }) => [key, value]))).toMatchObject(values);
});

// A lone main recording has no label, since there is no other side to tell it from. The last case
// ended well but has only the seat's recording, which is not enough for an analysis.
test.each([
  [{ recordUrl: 'a', userRecordUrl: 'b', endStatus: 'ok' }, ['客户侧', '坐席侧'], true],
  [{ recordUrl: 'a', endStatus: 'notAnswer' }, [''], false],
  [{ userRecordUrl: 'b', endStatus: 'ok' }, ['坐席侧'], false],
])('%j has the players %j; can be analysed: %s', (raw, labels, analysable) => {
  const call = parseCallRecord(raw);
  expect([callRecordings(call).map(({ label }) => label), canAnalyzeCall(call)]).toEqual([
    labels,
    analysable,
  ]);
});

// The first case is also marked invalid, yet failure wins. The last column counts turns: an
// invalid call keeps its dialogue and a failed one does not.
test.each([
  [{ aiTaskStatus: 'FAILED', isValid: 0, summary: '分析失败：超时' }, 'failed', '超时', '', 0],
  [{ aiTaskStatus: 'FAILED' }, 'failed', '转写或模型调用异常', '', 0],
  [{ isValid: 0, summary: '忙音' }, 'invalid', '忙音', '高意向', 1],
  [{ isValid: '0', businessType: '畅打' }, 'ok', '', '高意向·约球', 1],
  [{ intentionLevel: 6, businessType: '培训' }, 'ok', '', '', 1],
])('the analysis %j is %s', (fields, state, summary, tag, turns) => {
  // The fields of a case come last, so a case can replace the level.
  const ai = { intentionLevel: '4', dialogue: '喂', ...fields };
  const view = callAiView(ai);
  expect([view.state, view.summary, callIntentionTag(ai), view.turns.length]).toEqual([
    state,
    summary,
    tag,
    turns,
  ]);
});

test('what the model left half done is dropped or kept as plain words', () => {
  // An empty `Q` still wins over `q`, because only null or undefined falls through to the next
  // spelling. That leaves the first pair with an answer alone, and drops the second pair.
  const view = callAiView({
    keywords: '价格、场地, ,教练，',
    followUpObj: { action: '', reason: '想续费' },
    qaList: [{ Q: '', q: '不算', a: '有' }, { Q: '', A: '' }, '多少钱'],
    serviceInspectionList: [{ dimension: '问候', is_match: 1 }, { remarks: '无' }, null],
    dialogue: '客服[00:01]:您好\n\n 通话 []:  结束\r\n客服[00:09]：再见',
  });
  expect(view).toMatchObject({
    keywords: ['价格', '场地', '教练'],
    followUp: null,
    qa: [{ question: '', answer: '有' }],
    inspections: [{ dimension: '问候', pass: true, remarks: '' }],
    turns: [
      { role: 'agent', time: '00:01', text: '您好' },
      { role: 'user', time: '', text: '结束' },
      { role: 'user', time: '', text: '客服[00:09]：再见' },
    ],
  });
});
