// Addresses of the world's pictures. Replies turn them into full links to this backend.

const numbered = (folder: string, count: number) => (n: number) =>
  `/pictures/${folder}/${(n % count) + 1}.webp`;

export const avatarPicture = numbered('avatars', 24);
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
