// Addresses of the world's pictures. Replies turn them into full links to this backend.

import path from 'node:path';

const numbered = (folder: string, count: number) => (n: number) =>
  `/pictures/${folder}/${(n % count) + 1}.webp`;

export const AVATAR_COUNT = 96;

export const avatarPicture = numbered('avatars', AVATAR_COUNT);
export const cardPicture = numbered('cards', 8);
export const logoPicture = numbered('logos', 4);

const facesGiven = { men: 0, women: 0 };

/** An avatar that nobody has been given yet. The pictures alternate: a man's, a woman's. */
export const unusedAvatar = (gender: number) =>
  avatarPicture(gender === 1 ? facesGiven.men++ * 2 : facesGiven.women++ * 2 + 1);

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

/** By the name of a seeded tournament. */
export const posterPicture = (name: string) => `/pictures/posters/${name}.webp`;

export const PAYROLL_RECEIPT = '/pictures/payroll-receipt.webp';

/** Where the file behind one of these addresses lies. */
export const pictureFile = (address: string) => path.join(import.meta.dirname, '..', address);

const UPRIGHT = { width: 600, height: 800 };
const SQUARE = { width: 640, height: 640 };
const WIDE = { width: 800, height: 600 };

/** `sportId` is 0 for a picture that suits any sport. */
const note = (name: string, sportId: number, size: typeof WIDE) => ({
  url: `/pictures/notes/${name}.webp`,
  sportId,
  ...size,
});

/** What members photograph for their notes. */
export const NOTE_PICTURE = {
  serveAtDusk: note('serve-at-dusk', 1, UPRIGHT),
  forehandOnClay: note('forehand-on-clay', 1, SQUARE),
  nightRally: note('night-rally', 1, UPRIGHT),
  emptyCourtAtDusk: note('empty-court-at-dusk', 1, WIDE),
  doublesPartners: note('doubles-partners', 1, WIDE),
  tennisLesson: note('tennis-lesson', 1, WIDE),
  newRacket: note('new-racket', 1, UPRIGHT),
  tennisKit: note('tennis-kit', 1, SQUARE),
  ballOnTheLine: note('ball-on-the-line', 1, WIDE),
  jumpSmash: note('jump-smash', 2, UPRIGHT),
  badmintonTeam: note('badminton-team', 2, WIDE),
  shuttlecocks: note('shuttlecocks', 2, SQUARE),
  jumpShot: note('jump-shot', 3, UPRIGHT),
  basketballKit: note('basketball-kit', 3, SQUARE),
  freeKick: note('free-kick', 4, WIDE),
  tableTennisMatch: note('table-tennis-match', 5, SQUARE),
  morningPool: note('morning-pool', 6, UPRIGHT),
  swimKit: note('swim-kit', 6, SQUARE),
  gymAtNight: note('gym-at-night', 7, UPRIGHT),
  pickleballDink: note('pickleball-dink', 24, UPRIGHT),
  pickleballKit: note('pickleball-kit', 24, WIDE),
  trophy: note('trophy', 0, UPRIGHT),
  medals: note('medals', 0, SQUARE),
  newShoes: note('new-shoes', 0, SQUARE),
};

const UPRIGHT_CLIP = { width: 540, height: 960 };
const WIDE_CLIP = { width: 960, height: 540 };

const clip = (name: string, sportId: number, seconds: number, size: typeof WIDE) => ({
  url: `/pictures/clips/${name}.mp4`,
  /** Its first frame. */
  cover: `/pictures/clips/${name}.webp`,
  sportId,
  seconds,
  ...size,
});

/** A clip of one player's stroke has stills of it: ready, backswing, contact, follow-through, recovery. */
const strokeClip = (name: string, sportId: number, seconds: number, size: typeof WIDE) => ({
  ...clip(name, sportId, seconds, size),
  stills: [1, 2, 3, 4, 5].map((n) => `/pictures/clips/${name}-${n}.webp`),
});

export const CLIP = {
  tennisRally: clip('tennis-rally', 1, 8, UPRIGHT_CLIP),
  tennisNight: clip('tennis-night', 1, 8, WIDE_CLIP),
  tennisForehand: strokeClip('tennis-forehand', 1, 12, WIDE_CLIP),
  tennisServe: strokeClip('tennis-serve', 1, 6, UPRIGHT_CLIP),
  badmintonRally: clip('badminton-rally', 2, 8, WIDE_CLIP),
  badmintonSmash: strokeClip('badminton-smash', 2, 6, UPRIGHT_CLIP),
  basketballShot: strokeClip('basketball-shot', 3, 6, UPRIGHT_CLIP),
  pickleballRally: clip('pickleball-rally', 24, 6, UPRIGHT_CLIP),
};

const voice = (name: string, seconds: number, text: string) => ({
  url: `/pictures/voices/${name}.wav`,
  seconds,
  text,
});

/** Spoken messages, and what they say. */
export const VOICE = {
  invitation: voice('invitation', 3, '明天晚上七点，一起打球吗？'),
  onMyWay: voice('on-my-way', 3, '我快到了，你们先热身。'),
  coachTip: voice('coach-tip', 4, '今天正手进步很大，回去多练转体。'),
};
