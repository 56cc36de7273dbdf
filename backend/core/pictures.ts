// Addresses of the world's pictures. Replies turn them into full links to this backend.

const numbered = (folder: string, count: number) => (n: number) =>
  `/pictures/${folder}/${(n % count) + 1}.webp`;

export const avatarPicture = numbered('avatars', 72);
export const cardPicture = numbered('cards', 8);
export const logoPicture = numbered('logos', 4);

const VENUE_SCENES: Record<number, string> = {
  1: 'tennis',
  2: 'badminton',
  3: 'basketball',
  4: 'football',
  5: 'table-tennis',
  6: 'swimming',
  7: 'fitness',
  24: 'pickleball',
};

export const venuePicture = (sportId: number, n: number) =>
  numbered(`venues/${VENUE_SCENES[sportId] ?? 'fitness'}`, 6)(n);

const OUTDOOR_SCENES: Record<number, number[]> = {
  1: [0, 3, 4, 2],
  3: [1, 3, 4],
  4: [0, 1, 2, 4],
  5: [3],
  6: [1, 4, 5],
  7: [4],
  24: [0, 2, 3, 5],
};

/** The pictures of a sport that show a hall, or those under the open sky, beginning with the `first` of them. */
export function venuePictures(sportId: number, indoor: boolean, first = 0): string[] {
  const outdoor = OUTDOOR_SCENES[sportId] ?? [];
  const scenes = indoor ? [0, 1, 2, 3, 4, 5].filter((scene) => !outdoor.includes(scene)) : outdoor;
  const start = first % scenes.length;
  return [...scenes.slice(start), ...scenes.slice(0, start)].map((scene) => venuePicture(sportId, scene));
}

export type GoodsPicture =
  | 'tennis-balls'
  | 'racket'
  | 'paddle'
  | 'basketball'
  | 'shirt'
  | 'shorts'
  | 'cap'
  | 'socks'
  | 'shoes'
  | 'backpack'
  | 'drink'
  | 'goggles'
  | 'voucher';

export const goodsPicture = (name: GoodsPicture, n = 0) => numbered(`goods/${name}`, 3)(n);
