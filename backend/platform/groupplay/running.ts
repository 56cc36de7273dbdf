// The life of a store's play: it is counted at its confirm time, and staff start, finish or cancel it.

import { MINUTE } from '../../core/clock.ts';
import { logOperation } from '../../core/log.ts';
import { at } from '../../core/queue.ts';
import { refuse } from '../../core/refusal.ts';
import { enrolledIn, takenOf } from '../signup/places.ts';
import { callOff, dismissQueue, tellEnrolled } from '../signup/sessions.ts';
import { storePlays, type StorePlay } from './storePlays.ts';

/** A play that is not confirmed in advance is counted when it begins. */
export const countMomentOf = (play: Pick<StorePlay, 'startsAt' | 'confirmMinutes'>) =>
  play.startsAt - play.confirmMinutes * MINUTE;

/** Answers how many refunds have yet to arrive. */
export function cancelPlay(play: StorePlay, remark: string, staffId?: number): number {
  if (play.state === 'cancelled') refuse('该约球已取消');
  if (play.state === 'completed') refuse('已完成的约球不能取消');
  const pendingRefunds = callOff(play, '约球已取消', { staffId, remark });
  logOperation('play', play.id, 'play.cancel', { staffId, remark, pendingRefunds });
  return pendingRefunds;
}

function count(play: StorePlay): void {
  if (takenOf(play) < play.minPlaces) {
    cancelPlay(play, '未达到成团人数');
    return;
  }
  storePlays.update(play, { state: 'confirmed' });
  logOperation('play', play.id, 'play.confirm');
  for (const enrollment of enrolledIn(play)) tellEnrolled(enrollment, '约球已成团', '已成团，请准时到场。');
}

/** For a new play, and again after every change of its times. */
export function planCount(play: StorePlay): void {
  const moment = countMomentOf(play);
  at(moment, () => play.state === 'open' && countMomentOf(play) === moment && count(play));
}

/** Opens a play unchecked: for seeds that know its courts to be free. */
export function placePlay(fields: Omit<StorePlay, 'id'> & { id?: number }): StorePlay {
  const play = storePlays.add(fields);
  if (play.state === 'open') planCount(play);
  if (play.createdBy) logOperation('play', play.id, 'play.create', { staffId: play.createdBy });
  return play;
}

export function beginPlay(play: StorePlay, staffId?: number): void {
  if (play.state !== 'confirmed') refuse('只有已成团的约球才能开始');
  storePlays.update(play, { state: 'running' });
  dismissQueue(play, { remark: '约球已开始' });
  logOperation('play', play.id, 'play.start', { staffId });
}

export function finishPlay(play: StorePlay, staffId?: number): void {
  if (play.state !== 'running') refuse('只有进行中的约球才能结束');
  storePlays.update(play, { state: 'completed', holdsCourts: 'never' });
  logOperation('play', play.id, 'play.finish', { staffId });
}
