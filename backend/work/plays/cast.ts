import type { Person } from '../../core/cast.ts';

const player = (id: number, name: string, gender: 1 | 2, phone: string): Person => ({
  id,
  name,
  gender,
  phone,
  about: 'plays at 朝阳公园店',
});

export const PLAYER = {
  /** Pays with a card of uses for plays. */
  cardHolder: player(771, '贺知行', 1, '13811472906'),
  online: player(772, '宋雨薇', 2, '18610935274'),
  /** Pays at the desk. */
  inCash: player(773, '梁博文', 1, '13522806419'),
  seller: player(774, '田思远', 1, '15901268843'),
  first: player(775, '夏若彤', 2, '13693517028'),
  second: player(776, '罗一帆', 1, '18511064392'),
  leaver: player(777, '姚可欣', 2, '15810729653'),
} as const;

/** At 朝阳公园店. None of them locks a court. */
export const PLAY = {
  /** In two days, full, with two members waiting. */
  queued: 20_001,
  /** In three days, full, with one place on offer and nobody waiting. */
  offered: 20_002,
  /** In six days; nobody has enrolled. */
  empty: 20_003,
  /** Today, called off for the weather. */
  cancelled: 20_004,
} as const;

export const PLAY_ENROLLMENT = {
  /** In `PLAY.queued`, like the next two. */
  byCard: 77_100,
  online: 77_200,
  waiting: 77_300,
  /** In `PLAY.offered`. */
  onOffer: 77_400,
} as const;
