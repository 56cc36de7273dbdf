/*
 * Checks the rule-based assistant through `answerTo`, then the map service over its routes.
 * Conversations are plain lists of messages headed by a fixed system prompt, and each is answered
 * in one go, so nothing carries over from case to case. The first test looks only at the function
 * call, the second mostly at the reply built from a function's result. The map test sends requests
 * through `connect` and compares places and coordinates.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { connect } from '../../testing/connect.ts';
import { answerTo } from './answers.ts';

/**
 * Replies quote this text, so its wording is part of the expectations: the refund question is
 * answered with the sentence about 「我的订单」, the parcel question with 「积分中心」, and the question for
 * the most reliable club searches for the brand in 【】. The expected dates below count from this
 * Wednesday.
 */
const PROMPT = `今天是 2026-12-30（周三），现在 15:00，用户当前所在城市：北京市。
· 订单、取消、退款：「我的订单」。24 小时以内要审核。
· 课程、订好的场地：「我的预约」；积分、物流：「积分中心」
【自有品牌某某体育】`;

/**
 * The turns go in oldest first, after the system prompt. Earlier turns matter, because later words
 * are read against the wish they left.
 */
const answerAfter = (...said: { role: string; content: string }[]) =>
  answerTo([{ role: 'system', content: PROMPT }, ...said]);
const user = (content: string) => ({ role: 'user', content });
const tool = (content: string) => ({ role: 'tool', content });

const sport = '网球';
/**
 * Tomorrow is the last day of the year, so 后天 and the coming weekend also check that dates roll
 * over into 2027.
 */
const NEXT_DAY = '2026-12-31';

// Several strings in one case are successive turns of the same member. Take 明晚八点到十点望京附近的网球场, 那上海呢,
// 七点呢: the first gives 20:00 to 22:00 near 望京, the new city drops that place, and the bare seven
// becomes 19:00 because the earlier start was in the evening. The old end goes with the old start,
// so no `time_end` is expected. A case without a function name expects no call.
test('the words choose the function and its arguments, and later words amend them', () => {
  // These two ranges must agree with the entries for 晚 and 下午 in the table of when.ts, which apply
  // when a part of the day is named without an hour.
  const evening = { time_start: '18:00', time_end: '24:00' };
  const afternoon = { time_start: '12:00', time_end: '18:00' };
  // prettier-ignore
  const cases: [string[], string?, object?][] = [
    [['帮我订今晚的网球场'], 'recommend_venues', { sport, date: '2026-12-30', ...evening }],
    [['周六下午三点到5点半，朝阳公园附近的网球场'], 'recommend_venues', { sport, near: '朝阳公园', date: '2027-01-02', time_start: '15:00', time_end: '17:30' }],
    [['下周六的网球场'], 'recommend_venues', { sport, date: '2027-01-09' }],
    [['附近有什么网球局可以加入'], 'find_group_plays', { sport }],
    [['周末想打网球，帮我组个局'], 'create_group_play', { sport, date: '2027-01-02' }],
    [['后天晚上七点，我自己组个羽毛球局'], 'create_group_play', { sport: '羽毛球', date: '2027-01-01', time_start: '19:00' }],
    [['在上海找个网球女教练，600以内'], 'recommend_coaches', { sport, city: '上海', gender: '女', price_max: 600 }],
    [['帮我订今晚的网球场', '我想请个教练'], 'recommend_coaches', { sport }],
    [['今晚的羽毛球场', '帮我约江屿教练的课'], 'recommend_courses', { keyword: '江屿' }],
    [['帮我查一下江屿教练有什么课'], 'recommend_courses', { keyword: '江屿' }],
    [['有没有发球的视频'], 'find_videos', { keyword: '发球', video_only: true }],
    [['帮我订个场', '网球', '那明天呢'], 'recommend_venues', { sport, date: NEXT_DAY }],
    [['明晚八点到十点望京附近的网球场', '那上海呢', '七点呢'], 'recommend_venues', { sport, city: '上海', date: NEXT_DAY, time_start: '19:00' }],
    [['今晚二十点想在国贸打乒乓'], 'recommend_venues', { sport: '乒乓球', near: '国贸', date: '2026-12-30', time_start: '20:00' }],
    [['2号订晨光中关村店'], 'recommend_venues', { keyword: '晨光中关村店', date: '2027-01-02' }],
    [['明晚7点打三个小时网球'], 'recommend_venues', { sport, date: NEXT_DAY, time_start: '19:00', time_end: '22:00', hours: 3 }],
    [['孩子想学网球'], 'recommend_courses', { sport }],
    [['周末有没有少儿网球课'], 'recommend_courses', { sport, keyword: '少儿', date: '2027-01-02' }],
    [['明天下午3点羽毛球场，工人体育场附近'], 'recommend_venues', { sport: '羽毛球', near: '工人体育场', date: NEXT_DAY, time_start: '15:00' }],
    [['哪里可以打乒乓球'], 'recommend_venues', { sport: '乒乓球' }],
    [['有人一起打网球吗'], 'find_group_plays', { sport }],
    [['三缺一，找个人打网球'], 'find_group_plays', { sport }],
    [['我在望京，明天下午能打网球吗'], 'recommend_venues', { sport, near: '望京', date: NEXT_DAY, ...afternoon }],
    [['周末约球', '网球'], 'recommend_venues', { sport, date: '2027-01-02' }],
    [['明天八点的网球场', '晚上的'], 'recommend_venues', { sport, date: NEXT_DAY, time_start: '20:00' }],
    [['帮我订明晚的网球场', '朝阳公园店有吗'], 'recommend_venues', { sport, date: NEXT_DAY, ...evening, keyword: '朝阳公园店' }],
    [['哪家网球俱乐部最靠谱'], 'recommend_venues', { sport, keyword: '某某体育' }],
    [['明天的网球场', '再试一次'], 'recommend_venues', { sport, date: NEXT_DAY }],
    [['我想找人一起打网球', '周六下午的有吗'], 'find_group_plays', { sport, date: '2027-01-02', ...afternoon }],
    [['后天下午三点订羽毛球场，望京那边'], 'recommend_venues', { sport: '羽毛球', near: '望京', date: '2027-01-01', time_start: '15:00' }],
    [['订网球场', '我要取消订单']],
    [['能不能帮我把明天的网球场退了']],
    [['小孩打网球几岁开始好']],
    [['订网球场', '今天有什么新闻吗']],
    [['帮我订个场']],
    [['明天晚上7点到9点羽毛球', '再晚一个小时'], 'recommend_venues', { sport: '羽毛球', date: NEXT_DAY, time_start: '20:00', time_end: '22:00' }],
    [['明晚八点网球', '到十点'], 'recommend_venues', { sport, date: NEXT_DAY, time_start: '20:00', time_end: '22:00' }],
    [['后天上午十点 望京 羽毛球 两小时'], 'recommend_venues', { sport: '羽毛球', near: '望京', date: '2027-01-01', time_start: '10:00', time_end: '12:00' }],
    [['我在杭州出差，明晚想打羽毛球'], 'recommend_venues', { sport: '羽毛球', city: '杭州', date: NEXT_DAY, ...evening }],
    [['帮我订明天晚上八点朝阳公园店的2号场'], 'recommend_venues', { keyword: '朝阳公园店', date: NEXT_DAY, time_start: '20:00' }],
    [['我想预约明天9点到11点', '不是网球，是羽毛球'], 'recommend_venues', { sport: '羽毛球', date: NEXT_DAY, time_start: '09:00', time_end: '11:00' }],
    [['给我订个场', '随便'], 'recommend_venues', { sport }],
    [['国贸的网球场', '远一点也行'], 'recommend_venues', { sport }],
    [['朝阳有羽毛球馆吗', '海淀呢'], 'recommend_venues', { sport: '羽毛球', near: '海淀' }],
    [['江屿明天下午有空吗'], 'recommend_coaches', { keyword: '江屿', date: NEXT_DAY, ...afternoon }],
    [['帮我约江屿明天下午三点的课'], 'recommend_courses', { keyword: '江屿', date: NEXT_DAY, time_start: '15:00' }],
    [['帮我约个网球教练', '正手教得好的'], 'recommend_coaches', { sport, style_tags: ['正手'] }],
    [['我女朋友零基础，想找个网球女教练'], 'recommend_coaches', { sport, gender: '女' }],
    [['我要带两个小孩学游泳'], 'recommend_courses', { sport: '游泳' }],
    [['后天羽毛球 8-10点'], 'recommend_venues', { sport: '羽毛球', date: '2027-01-01', time_start: '08:00', time_end: '10:00' }],
    [['上海徐汇明天的网球场', '那浦东呢'], 'recommend_venues', { sport, city: '上海', near: '浦东', date: NEXT_DAY }],
    [['2月30号网球场']],
    [['帮我找个网球教练', '写一首诗']],
  ];
  for (const [said, name, args] of cases) {
    // For a case without a name the expected value is `undefined`. The comparison is strict and
    // deep, so an argument that is present but undefined fails as well: what was not said has to
    // be left out of `args`. The joined turns serve as the message that identifies a failing case.
    assert.deepEqual(answerAfter(...said.map(user)).call, name && { name, args }, said.join());
  }
});

/**
 * The second venue is the cheaper one, ¥60 against ¥160, so a reply that merely takes the first
 * result cannot pass for one that compares prices. Names stand in 『』 here, while the replies are
 * expected to show them in 「」.
 */
const FOUND = `找到 2 家场馆
查询条件：明天 周四 · 网球
1. 『一号馆』 · 『海淀区』 · 明天 周四 有空场：18:00-19:00 共 ¥160.00
2. 『二号馆』 · 『朝阳区』 · 明天 周四 有空场：20:00-21:00 共 ¥60.00`;

test('the answer is drawn from the prompt and from what the function told', () => {
  // prettier-ignore
  const cases: [asked: string, result: string, answer: RegExp][] = [
    ['明晚的网球场', FOUND, /「一号馆」.*下单 👆$/],
    ['哪家网球馆最便宜', FOUND, /「二号馆」最实惠，¥60/],
    ['周日的网球场', '找到 1 家场馆\n⚠️ 这一天还没开放预订\n1. 『一号馆』', /^这一天还没开放预订。/],
    ['孩子想学网球', '找到 2 节课\n1. 成人班 · ¥220.00\n2. 少儿班 · ¥180.00', /「少儿班」/],
    ['某某馆还有场吗', 'App 里没有叫「某某馆」的场馆\n查询条件：「某某馆」', /^App 里没有叫「某某馆」的场馆 /],
    ['昨天的网球场', '工具执行失败：2026-12-29 已经过去。没有查询', /^2026-12-29 已经过去/],
  ];
  // The function's result directly follows the question, with no assistant message between them.
  // The patterns anchored with ^ require that a warning or a failure opens the reply.
  for (const [asked, result, answer] of cases) {
    assert.match(answerAfter(user(asked), tool(result)).text, answer, asked);
  }

  // A result does not have to end in text. When this evening has no court that can be booked, the
  // model is expected to call again by itself, with the date moved from the 30th to the 31st.
  const full = answerAfter(user('今晚的网球场'), tool('⚠️ 这个时间没有能在线订的空场'));
  assert.equal(full.call?.args.date, NEXT_DAY);

  // prettier-ignore
  const followUps: [string, RegExp][] = [
    ['第二家几点', /「二号馆」：朝阳区，明天 周四 有空场：20:00-21:00/],
    ['多少钱一小时', /「二号馆」最实惠/],
    ['不要了', /随时找我/],
    ['订好了吗', /付款后才算订好/],
    ['怎么退款', /「我的订单」。24 小时以内要审核/],
    ['快递到哪了', /「积分中心」$/],
  ];
  // Here the member speaks after the result, so the reply has to go back to the earlier tool
  // message: 第二家几点 must pick out the second numbered line of `FOUND`.
  for (const [content, answer] of followUps) {
    assert.match(answerAfter(user('明晚的网球场'), tool(FOUND), user(content)).text, answer, content);
  }
});

test('the map finds a place near a position or in a city, and nowhere else', async () => {
  const ask = connect();
  const nearby = async (boundary: string, keyword = '鸟巢') =>
    (
      await ask<{ data: { title: string }[] }>(
        `GET /v1/platform/map/search?keyword=${keyword}&boundary=${boundary}`,
      )
    ).data;
  // The nickname 鸟巢 has to lead to the full title. With `?.` an empty list fails the comparison
  // instead of throwing a type error.
  assert.equal((await nearby('nearby(39.9,116.4,30000)'))[0]?.title, '国家体育场（鸟巢）');
  assert.equal((await nearby('nearby(39.9,116.4,30000)', '朝阳'))[0]?.title, '朝阳区');
  // The same keyword around a position in Shanghai gives an empty list and no error, unlike the
  // geocoder below, which rejects what it cannot find.
  assert.deepEqual(await nearby('nearby(31.2,121.4,30000)'), []);
  assert.deepEqual(await ask('GET /v1/platform/map/geocode?address=上海市静安寺'), {
    result: { location: { lat: 31.224, lng: 121.445 } },
  });
  assert.deepEqual(await ask('GET /v1/platform/map/geocode?address=北京市朝阳'), {
    result: { location: { lat: 39.921, lng: 116.443 } },
  });
  // 静安寺 was found under 上海市 above. Under another city the request must fail rather than return the
  // Shanghai position.
  await assert.rejects(ask('GET /v1/platform/map/geocode?address=北京市静安寺'));
});
