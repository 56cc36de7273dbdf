import { chinaMoment, hhmmToMin } from '@/lib/format/time';

import { USER_PLAY_STATUS, type UserGroupPlay } from './types';

/** The member created or joined it, and it was not called off. */
export const isOwnPlay = (play: UserGroupPlay) =>
  play.status !== USER_PLAY_STATUS.cancelled && (play.isCreator || play.isJoined);

/** A play whose end cannot be read has not ended. */
export const hasEnded = ({ endAt }: Pick<UserGroupPlay, 'endAt'>, now: Date) =>
  chinaMoment(endAt.slice(0, 10), hhmmToMin(endAt.slice(11, 16)) ?? NaN) <= now.getTime();
