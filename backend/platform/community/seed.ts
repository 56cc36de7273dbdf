/*
 * Fills the community with sample posts and the response to them. seedPosts gives each note a time
 * in the past, addNote stores it, and seedEcho adds likes, favorites, comments and views. The
 * numbers come from ids and positions instead of chance, so the same data gives the same result on
 * each run. Certifications have to exist beforehand, because likesFor counts them.
 */
import { CROWD, PEOPLE } from '../../core/cast.ts';
import { backdated, DAY, HOUR, now } from '../../core/clock.ts';
import { markNoticeRead, noticesOf } from '../../core/memberNotices.ts';
import { sportOf } from '../buddy/records.ts';
import { POST } from './cast.ts';
import { certificationsOf } from './identities.ts';
import { addComment, posts, toggleReaction, type Post } from './records.ts';
import { NOTES, REJECTED_NOTE, type Note } from './seedNotes.ts';

function addNote(note: Note, state: Post['state'], writtenAt: number) {
  const [authorId, category, sportId, media, title, content, topics, placeName, ...remarks] = note;
  // The first medium speaks for the whole note: if it has a cover, the note is a video and its
  // other media are left out. It also sets the ratio, so a 3 by 2 picture gives 0.67.
  const [{ url, cover, width, height }] = media;
  const post = posts.add({
    authorId,
    state,
    title,
    content,
    images: cover ? [] : media.map((picture) => picture.url),
    cover: cover ?? url,
    videoUrl: cover ? url : '',
    imageRatio: height / width,
    category,
    sportId,
    topics: topics.split(' '),
    placeName,
    city: '北京市',
    cityCode: '110000',
    views: 0,
    writtenAt,
  });
  return { post, remarks };
}

/** The crowd in an order of this post's own, those who play its sport first. */
function readersOf({ id, authorId, sportId }: Post): number[] {
  // The remainder lies between 0 and 40, and adding 41 puts those who don't play the sport behind
  // all who do. Member 102 on post 1 gives 1745 % 41 = 23, or 64 for a non-player.
  const place = (memberId: number) =>
    ((memberId * 17 + id * 11) % 41) + (sportOf(memberId, sportId) ? 0 : 41);
  return CROWD.filter((member) => member.id !== authorId)
    .map((member) => ({ id: member.id, place: place(member.id) }))
    .sort((a, b) => a.place - b.place)
    .map((reader) => reader.id);
}

/**
 * Apart from the one fixed post, the result runs from 3 to 38. Post 4 gives 84 % 17 = 16, so 19
 * likes; a certified author makes it 31, and a video on top makes it 38.
 */
function likesFor({ id, authorId, videoUrl }: Post): number {
  if (id === POST.nightGame) return 12;
  return (
    3 + ((id * id * 5 + id) % 17) + (certificationsOf(authorId).length > 0 ? 12 : 0) + (videoUrl ? 7 : 0)
  );
}

function seedEcho(post: Post, remarks: string[]) {
  const readers = readersOf(post);
  const likes = likesFor(post);
  // What a post gets, it gets in its first day.
  const span = Math.min(DAY, now() - post.writtenAt);
  const after = (share: number, work: () => unknown) => backdated(post.writtenAt + share * span, work);

  // Dividing by one more than the count keeps each share strictly between 0 and 1: three likes
  // fall at a quarter, a half and three quarters of the span.
  readers.slice(0, likes).forEach((readerId, turn) =>
    after((turn + 1) / (likes + 1), () => {
      toggleReaction('like', post.id, readerId);
      // Every third liker also keeps the post, starting with the second: 4 of 12.
      if (turn % 3 === 1) toggleReaction('favorite', post.id, readerId);
    }),
  );
  remarks.forEach((remark, turn) => {
    // `turn` counts the author's answers too, so a remark after an answer comes from the next
    // reader but one. If readers run out, the author speaks.
    const authorId = remark.startsWith('>') ? post.authorId : (readers[turn] ?? post.authorId);
    after((turn + 1) / (remarks.length + 1), () => addComment(post, authorId, remark.replace(/^>/, '')));
  });
  post.views = likes * 23 + post.id * 5;
}

export function seedPosts(): void {
  const { regular, rival } = PEOPLE;
  const seeded = NOTES.map((note, index) => {
    // The gaps widen with age: index 0 is 2 hours old, index 6 is 2 + 42 + 6 = 50 hours.
    const writtenAt = now() - (2 + index * 7 + index ** 2 / 6) * HOUR;
    const { post, remarks } = addNote(note, 'published', writtenAt);
    seedEcho(post, remarks);
    return post;
  });
  // Stored directly in its final state, so neither the word check nor the notice of a verdict
  // runs, and it gets no likes or comments.
  addNote(REJECTED_NOTE, 'rejected', now() - 9 * DAY);

  // The 28 newest posts, taken from the oldest on, so that the reactions are added in order of
  // time. An hour after writing is still in the past, as the newest post is two hours old.
  for (const { id, authorId, writtenAt } of seeded.slice(0, 28).reverse()) {
    if (authorId === regular.id || authorId === rival.id) continue;
    backdated(writtenAt + HOUR, () => {
      if (id % 3 === 1) toggleReaction('favorite', id, regular.id);
      // An id that leaves 4 when divided by 6 leaves 1 when divided by 3, so a post liked here has
      // also been kept.
      if (id % 6 === 4) toggleReaction('like', id, regular.id);
    });
  }

  for (const { id } of [regular, rival]) {
    for (const notice of [...noticesOf(id, 'reactions'), ...noticesOf(id, 'comments')]) {
      // This has to follow all the reactions and comments above. Only notices from the last six
      // hours remain unread.
      if (now() - notice.createdAt > 6 * HOUR) markNoticeRead(notice);
    }
  }
}
