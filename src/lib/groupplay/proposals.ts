// Ready-made texts for a member who starts a group play.

export interface GroupPlayProposal {
  title: string;
  description: string;
  tags: string[];
}

/**
 * An empty level or place means that none was given, and the templates then drop the phrase around
 * it.
 */
interface Words {
  sport: string;
  level: string;
  place: string;
}

/** The word with the texts before and after it; empty without a word. */
const around = (before: string, word: string, after: string) => (word ? before + word + after : '');

/**
 * The space comes with the word, so a missing level or place leaves no double gap in a title.
 */
const spaced = (word: string) => around('', word, ' ');

interface Template {
  title(words: Words): string;
  description(words: Words): string;
  tag: string;
  /** Used where the member gave no level. */
  fallbackTag: string;
}

/**
 * Presses go through these in order. `as const` keeps the tuple type, so `TEMPLATES[0]` is known
 * to exist, while `satisfies` still checks each entry.
 */
const TEMPLATES = [
  {
    title: ({ sport, level, place }) => `${around('@', place, ' ')}${sport}约局 ${spaced(level)}诚邀球友`,
    description: ({ sport, level, place }) =>
      `想找球友一起打${sport}~ ${around('水平', level, '，')}欢迎搭子来一起切磋，开心运动、以球会友！${place ? '时间地点已定' : '时间已定'}，缺人速来补位👏`,
    tag: '约球搭子',
    fallbackTag: '欢乐局',
  },
  {
    title: ({ sport, level, place }) => `${spaced(place)}${sport}局 ${spaced(level)}三缺一速来`,
    description: ({ sport, level, place }) =>
      `${spaced(place)}组${sport}局啦！${around('', level, '水平优先，')}就差你一个，节奏轻松、以球会友，能来的扣个1，速速补位🏸`,
    tag: '速来补位',
    fallbackTag: '轻松局',
  },
  {
    title: ({ sport, level }) => `下班来场${sport} ${spaced(level)}缺人补位`,
    // The title of this one has no place, so the description names it.
    description: ({ level, place }) =>
      `忙完一天，来出出汗！${around('地点', place, '，')}${around('水平', level, '，')}不计较输赢，主打一个开心放松，欢迎搭子加入～`,
    tag: '下班局',
    fallbackTag: '放松局',
  },
  {
    title: ({ sport, level }) => `周末${sport}约起 ${spaced(level)}一起打球`,
    description: ({ level, place }) =>
      `周末别宅啦，约球动起来！${around('', place, '见，')}${around('', level, '水平，')}欢迎新朋友，以球会友、认识同好，名额有限先到先得💪`,
    tag: '周末局',
    fallbackTag: '交友局',
  },
  {
    title: ({ sport, level, place }) => `${spaced(place)}${sport}找搭子 ${spaced(level)}长期约`,
    description: ({ level }) =>
      `想找固定球搭子一起进步！${around('', level, '水平，')}有空常约、互相切磋，认真打球也认真交友，志同道合的来呀～`,
    tag: '找搭子',
    fallbackTag: '长期局',
  },
  {
    title: ({ sport, level, place }) => `${around('@', place, ' ')}${sport}欢乐局 ${spaced(level)}新手友好`,
    description: ({ sport, level, place }) =>
      `${around('', place, '，')}组个${sport}欢乐局！${level ? `${level}及以上，` : '新手老手都欢迎，'}重在参与、氛围轻松，一起挥拍流汗，快来报名！`,
    tag: '欢乐局',
    fallbackTag: '新手友好',
  },
] as const satisfies readonly Template[];

export const GROUP_PLAY_DRAFT_COUNT = TEMPLATES.length;

/** Each `index` gives the next template, and starts over after the last. */
export function generateGroupPlayDraft(
  { sportName, level = '', locationName = '' }: { sportName: string; level?: string; locationName?: string },
  index = 0,
): GroupPlayProposal {
  // The remainder keeps the sign of `index`, and `at` counts negatives from the end: 7 gives 1,
  // the second template; -1 gives the last; -11 gives -5, again the second of six. Whole numbers
  // stay within -5 to 5, so the fallback is there for the type.
  const template: Template = TEMPLATES.at(index % GROUP_PLAY_DRAFT_COUNT) ?? TEMPLATES[0];
  // '不限' sets no limit, so it counts as no level: the title omits it and the template's fallback
  // tag takes its place.
  const words = { sport: sportName, level: level === '不限' ? '' : level.trim(), place: locationName.trim() };
  return {
    title: template.title(words).trim(),
    description: template.description(words),
    tags: [sportName, template.tag, words.level || template.fallbackTag].filter(Boolean),
  };
}
