import { hhmm } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { cellKey, cellsUnder, HELD_BY, holdersOf } from '../booking/cells.ts';
import { courtTerms } from '../booking/records.ts';
import { dayOfSession, type Session } from './records.ts';

/** A session, or one that is yet to be made and has no id. */
type Claim = Pick<Session, 'kind' | 'storeId' | 'courtIds' | 'startsAt' | 'endsAt'> & { id?: number };

/** Refuses when anything but the session itself holds one of its courts during its time. */
export function checkCourtsFree({ id = 0, kind, storeId, ...time }: Claim): void {
  const day = dayOfSession(time);
  const terms = courtTerms.need(storeId);
  const holders = holdersOf(storeId, day);
  const ownKind = kind === 'schedule' ? 'lesson' : 'play';
  for (const cell of cellsUnder(terms, day, { id, ...time })) {
    const holder = holders.get(cellKey(cell));
    if (!holder || (holder.kind === ownKind && holder.id === id)) continue;
    const clock = `${hhmm(cell.time)}-${hhmm(cell.time + terms.cellLength)}`;
    refuse(`场地冲突：${cell.court.name} ${clock} ${HELD_BY[holder.kind]}`, 409);
  }
}
