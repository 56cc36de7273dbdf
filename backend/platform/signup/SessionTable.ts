import { Table } from '../../core/table.ts';
import { registerCourtHolds } from '../booking/cells.ts';
import { enrolledIn } from './places.ts';
import { dayOfSession, type Session } from './records.ts';

const isHoldingCourts = (session: Session) =>
  session.state !== 'cancelled' &&
  (session.holdsCourts === 'always' ||
    (session.holdsCourts === 'onceEnrolled' && enrolledIn(session).length > 0));

/** The sessions of one kind. A session in it holds its courts; change its time only through `update`. */
export class SessionTable<S extends Session> extends Table<S> {
  readonly #byStoreAndDay = this.index((session) => `${session.storeId} ${dayOfSession(session)}`);
  readonly ofStore = this.index((session) => session.storeId);

  constructor(holder: 'lesson' | 'play', missing: string) {
    super(missing);
    registerCourtHolds(holder, (storeId, day) => this.onDay(storeId, day).filter(isHoldingCourts));
  }

  /** In every state, the earliest first. */
  onDay(storeId: number, day: string): S[] {
    return this.#byStoreAndDay(`${storeId} ${day}`).sort((a, b) => a.startsAt - b.startsAt);
  }
}
