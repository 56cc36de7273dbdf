// The writing help. It sees no pictures: it writes from the sport, the place and the member's own words.

import { refuse } from '../../core/refusal.ts';
import type { Input } from '../../http/Input.ts';

const MOMENTS: Record<string, string> = {
  网球: '正手终于找到了甜区，那一声脆响能回味一整天。',
  羽毛球: '几个多拍拉得腿发软，但杀球落地那一下真的太解压。',
  篮球: '手感来了怎么投怎么有，跑到最后一个回合都不想下场。',
  足球: '传跑配合出了几脚好球，草皮的味道比什么都提神。',
  乒乓球: '相持球越打越顺，小小一张台子也能出一身汗。',
  游泳: '下水那一刻世界就安静了，只剩划水和呼吸的节奏。',
  健身: '每一组都认真做完，重量比上周又多了一点点。',
};

/**
 * Used in turn by compose. A draft with none of them gives -1 + 1 = 0, the first; one with the
 * third gives 3, and 3 % 3 leads back to the first.
 */
const CLOSINGS = [
  '进步不用很快，坚持就很酷。附近的球友，下次一起呀！',
  '流过的汗都算数，记录一下，下周继续。',
  '运动完的好心情，分你们一半。',
];

/**
 * Spaces or commas between two Chinese characters become one full-width comma, so "今天 很累" turns
 * into "今天，很累。". Spaces between Latin words stay, and blank lines are dropped.
 */
const asSentences = (draft: string) =>
  draft
    .split('\n')
    .map((line) => line.trim().replace(/(?<=\p{Script=Han})[,\s]+(?=\p{Script=Han})/gu, '，'))
    .filter(Boolean)
    .map((line) => (/[。！？!?…～]$/.test(line) ? line : `${line}。`));

export function compose(request: Input) {
  const sport = request.text('sport_name') || '运动';
  const place = request.text('location_name');
  const draft = request.text('draft');
  const ownWords = asSentences(draft);
  const polishing = request.text('mode') === 'polish';
  // Only polishing needs a draft; otherwise an empty one still yields an opening and a closing.
  if (polishing && ownWords.length === 0) refuse('先写几句，才能润色');

  const opening = `今天${place && `在${place}`}安排了一场${sport}。${MOMENTS[sport] ?? '出了一身汗，整个人都轻快了。'}`;
  // Asked again, it writes another ending instead of a second one.
  const next = CLOSINGS.findIndex((closing) => draft.includes(closing)) + 1;
  // Drops sentences that an earlier call wrote, so they do not pile up. An opening for another
  // sport or place does not match and is kept as the member's words.
  const kept = ownWords.filter((line) => line !== opening && !CLOSINGS.includes(line));
  return {
    title: `今日份${sport}，快乐到账`,
    content: [...(polishing ? [] : [opening]), ...kept, CLOSINGS[next % CLOSINGS.length]].join('\n'),
    topics: [sport, '训练日常'],
  };
}
