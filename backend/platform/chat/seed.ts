/*
 * Fills the chats with sample conversations and can stretch one to any length. Each scripted talk
 * is a list of lines that are sent through the same call as live messages, with the clock set back
 * for each line so that the times come out in the past. After each line its writer's view is
 * marked as read, which decides what is left unread at the end. The long exchange skips the
 * backdating and the read marks, and repeats a fixed set of lines.
 */
import { CROWD, PEOPLE, STORE } from '../../core/cast.ts';
import { backdated, MINUTE, momentOf, now, today } from '../../core/clock.ts';
import { NOTE_PICTURE, VOICE } from '../../core/pictures.ts';
import { coachParty, markRead, member, say, storeDesk, type Party, type Saying } from './conversations.ts';

const photo = ({ url }: { url: string }): Saying => ({ content: '', mediaUrl: url });
const sticker = (name: string) => photo({ url: `/static/stickers/sports-memes/sticker-${name}.png` });
/**
 * The seconds become the whole content, digits only, since that is how a voice message is later
 * told from a picture.
 */
const voice = ({ url, seconds }: { url: string; seconds: number }) => ({
  content: `${seconds}`,
  mediaUrl: url,
});

type Line = [who: 'me' | 'they', says: string | Saying];

/** Lines a minute apart. The member has read up to their own last one. */
function talk(me: Party, peer: Party, start: number, lines: Line[]) {
  lines.forEach(([who, says], index) =>
    backdated(start + index * MINUTE, () => {
      const saying = typeof says === 'string' ? { content: says } : says;
      const [from, to] = who === 'me' ? [me, peer] : [peer, me];
      say(from, to, saying);
      // Only the writer's view is marked, so lines that the peer adds after the member's last one
      // stay unread. The talk with the coach ends with one such line.
      markRead(from, to);
    }),
  );
}

/**
 * The extra minutes give each day a different time: earlier(9, 10) is 10 * 60 + 63 = 663 minutes
 * into the day, 11:03 nine days ago.
 */
const earlier = (days: number, hour: number) => momentOf(today(-days), hour * 60 + 7 * days);
const crowd = (index: number) => member(CROWD[index]?.id ?? 0);

export function seedChats(): void {
  const me = member(PEOPLE.regular.id);
  const rival = member(PEOPLE.rival.id);

  talk(me, storeDesk(STORE.haidian), earlier(9, 10), [
    ['me', '你好，馆里可以穿线吗？'],
    ['they', '可以的，前台每天 10 点到 21 点收拍，一般两小时就能取。'],
    ['me', '好的，谢谢！'],
  ]);
  talk(me, crowd(5), earlier(5, 20), [
    ['they', '看到你的笔记啦，这支拍手感怎么样？'],
    ['me', photo(NOTE_PICTURE.newRacket)],
    ['me', '甜区很大，挥起来不累，下次带来给你试试'],
    ['they', sticker('48-thank_you')],
    ['me', '客气啥 😄'],
  ]);
  talk(me, rival, earlier(3, 21), [
    ['they', '今天那个穿越球太漂亮了'],
    ['they', photo(NOTE_PICTURE.doublesPartners)],
    ['me', '哈哈，蒙的。你的发球才是真的接不住'],
    ['me', sticker('36-high_five')],
  ]);
  talk(me, crowd(14), earlier(2, 18), [
    ['they', '周末双打还缺一位，3.0 左右，来吗？'],
    ['me', '来！算我一个'],
  ]);
  talk(me, coachParty(1), earlier(1, 19), [
    ['me', '江教练，正手总是打不深，回去该怎么练？'],
    ['they', voice(VOICE.coachTip)],
  ]);
  talk(me, storeDesk(STORE.chaoyang), earlier(1, 14), [
    ['me', '请问晚上过去好停车吗？'],
    ['they', '您好～东门有停车场，凭订单可以免费停 3 小时，离场前到前台登记车牌就好。'],
    ['me', sticker('54-shou_dao')],
  ]);
  // Both lines come from the rival, 26 and 25 minutes ago, and leave two unread messages.
  talk(me, rival, now() - 26 * MINUTE, [
    ['they', voice(VOICE.invitation)],
    ['they', '场地我来订，你带球就行 🎾'],
  ]);
}

const BANTER = [
  '今晚打吗？',
  '打！老地方见',
  '路上有点堵，你们先热身，我大概晚十分钟到',
  sticker('34-nice_shot'),
  '上次说的那款手胶我买了，吸汗确实好，就是不太耐磨，打三四次就得换一条。',
  photo(NOTE_PICTURE.ballOnTheLine),
  voice(VOICE.onMyWay),
];

/** Numbered, so that a gap or a repeat shows. */
export function chatAtLength(a: Party, b: Party, count: number): void {
  for (let number = 1; number <= count; number++) {
    // The remainder starts at 1, so the first message takes the second line, and number 7 is the
    // first to take the opening one.
    const line = BANTER[number % BANTER.length] ?? '';
    // Every third message comes from `a`, the other two from `b`.
    const [from, to] = number % 3 === 0 ? [a, b] : [b, a];
    // Only text gets its number. A number in front of a voice message's seconds would make it pass
    // for a picture.
    say(from, to, typeof line === 'string' ? { content: `#${number} ${line}` } : line);
  }
}
