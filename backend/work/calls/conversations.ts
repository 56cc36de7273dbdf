// What is said in the recorded calls, each turn at its second.

export interface Turn {
  /**
   * 通话 marks a recording of one line, where no two sides take turns.
   */
  speaker: '客服' | '客户' | '通话';
  /**
   * Counted from the start of the recording.
   */
  second: number;
  text: string;
}

export interface Conversation {
  url: string;
  /** The agent's voice alone, where the line records it too. */
  agentUrl: string | null;
  direction: 'in' | 'out';
  seconds: number;
  turns: Turn[];
}

/**
 * Speaking time is estimated from the length of the text.
 */
const SECONDS_A_CHARACTER = 0.27;

/** The agent speaks first, and the two take turns. */
function conversation(
  name: string,
  direction: 'in' | 'out',
  lines: string[],
  bothSides = false,
): Conversation {
  // The running clock: each turn starts where the one before it ended, and the final value is the
  // length of the call.
  let seconds = 0;
  const turns = lines.map((text, index): Turn => {
    const second = seconds;
    // Rounding up keeps starts on whole seconds. `HELLO` has 13 characters, so 13 × 0.27 + 0.3 =
    // 3.81 becomes 4, and the customer's first line starts at second 4.
    seconds += Math.ceil(text.length * SECONDS_A_CHARACTER + 0.3);
    // Speakers follow from position alone, so adding or removing a line in the middle swaps the
    // sides of all later ones.
    return { speaker: lines.length === 1 ? '通话' : index % 2 === 0 ? '客服' : '客户', second, text };
  });
  const file = `/pictures/calls/${name}`;
  // The file names are built from `name`, and the recordings must exist under them.
  return { url: `${file}.mp3`, agentUrl: bothSides ? `${file}-agent.mp3` : null, direction, seconds, turns };
}

/**
 * The analysis depends on this wording: the opening 您好 passes the check for a greeting, and the
 * closing 帮您？ is kept from counting as a question about needs.
 */
const HELLO = '您好，请问有什么可以帮您？';

// prettier-ignore
export const CONVERSATION = {
  childClass: conversation('child-class', 'in', [
    HELLO,
    '我想给八岁的孩子报启蒙班，周末上午有课吗？',
    '有的，周六周日上午都有。孩子以前打过球吗？',
    '没打过。教练有经验吗？',
    '都是持证教练。建议先带孩子来上一节体验课。',
    '好的，我看看孩子的时间。',
    '感谢来电，再见。',
  ], true),
  beginner: conversation('beginner', 'in', [
    HELLO,
    '我是零基础，就住在附近，可以先上体验课吗？',
    '可以，球拍我们提供。您平时什么时间方便？',
    '晚上都可以，我想尽快开始。',
    '好的，我帮您安排。感谢来电，再见。',
  ], true),
  privateLesson: conversation('private-lesson', 'in', [
    HELLO,
    '我想请私教改发球，工作日晚上有教练吗？',
    '有的，七点以后都可以。您打了多久了？',
    '两年多。可以先试一节吗？',
    '可以，我帮您安排。感谢来电，再见。',
  ]),
  weeklyCourt: conversation('weekly-court', 'in', [
    HELLO,
    '我们公司每周三晚上打球，长期订场有折扣吗？',
    '办储值卡有优惠。你们大概几个人？',
    '八个人，我先和同事商量一下。',
    '好的，欢迎先来看看场地，再见。',
  ]),
  courtPrice: conversation('court-price', 'in', [
    '喂，你说。',
    '周末下午的场地价格是多少？',
    '网上都有，你自己看一下。',
    '那停车方便吗？',
    '门口可以停。',
    '行，储值卡我再考虑一下。',
  ]),
  partners: conversation('partners', 'in', [
    HELLO,
    '我刚搬来，想找水平差不多的球友，有活动吗？',
    '有按水平分组的约球活动，欢迎来参加。',
    '好的，我回头看看。',
    '感谢来电，再见。',
  ]),
  renewal: conversation('renewal', 'out', [
    '您好，我是您的课程顾问。最近练得怎么样？',
    '挺好的，我想接着上。续费有活动吗？',
    '这个月续费有赠课，建议您到店了解一下。',
    '好的，下次上课就办。',
    '谢谢您，再见。',
  ], true),
  declined: conversation('declined', 'out', [
    '您好，想问一下您还考虑来上课吗？',
    '不用了，已经在别家报名了。',
    '好的，打扰您了，再见。',
  ]),
  booking: conversation('booking', 'in', [
    HELLO,
    '我订的场地去不了，可以取消吗？',
    '可以，在订单里申请就可以，退款原路返回。',
    '好的，谢谢。',
    '不客气，再见。',
  ]),
  voicemail: conversation('voicemail', 'out', ['您拨打的用户暂时无法接听，请在提示音后留言。']),
} satisfies Record<string, Conversation>;
