import { estimateTitleLines, masonryColumns, splitMasonry } from './masonry';
import { parsePost } from './parse';

const SNAPSHOT = 'x-oss-process=video/snapshot';

test.each([
  [
    { post_id: 'abc', id: '9', liked: 1 },
    { postId: 9, liked: false, aspectRatio: 4 / 3, authorName: '用户' },
  ],
  [
    { cover_image: 'a', image_ratio: '1.5' },
    { images: ['a'], aspectRatio: 0.75 },
  ],
  [{ video_url: 'v?k=1' }, { coverImage: `v?k=1&${SNAPSHOT},t_0,f_jpg,w_750,ar_auto`, images: [] }],
  [{ video_url: 'v', cover_image: `v?${SNAPSHOT}` }, { coverImage: `v?${SNAPSHOT},ar_auto` }],
  [{ author: { role_type: 'creator' } }, { authorRoleType: 'talent', authorRoleLabel: '认证达人' }],
  [{ author: { identity_type: 'coach', identity_label: '教练' } }, { authorRoleLabel: '' }],
])('a post is read from %j', (raw, post) => expect(parsePost(raw)).toMatchObject(post));

test('cards are placed before they are drawn', () => {
  expect(masonryColumns(300, 12, 8)).toEqual({ count: 2, colWidth: 134 });
  expect(masonryColumns(1280, 16, 10).count).toBe(6);
  const titles = ['球'.repeat(11), '球'.repeat(12), 'a'.repeat(21), 'a'.repeat(22)];
  expect(titles.map((title) => estimateTitleLines(title, 179))).toEqual([1, 2, 1, 2]);
  expect(splitMasonry([100, 50, 60, 10], 2, (height) => height)).toEqual([
    [100, 10],
    [50, 60],
  ]);
});
