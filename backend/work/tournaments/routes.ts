/*
 * Answers the desk's requests about tournaments, from listing and publishing to cancelling a
 * single entry. Each handler first turns the call into an acting staff member through requireWho
 * and one of three permits, and refuses before any record is read. Handlers that touch one
 * tournament then go through ownTournament, which limits them to the stores of that staff member.
 * The rules of publishing and editing sit in hosting.ts, and the answers are mostly shaped by the
 * wire functions.
 */
import { today } from '../../core/clock.ts';
import { filesOfBusiness } from '../../core/memberFiles.ts';
import { members } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { storeIdsOf } from '../../core/staff.ts';
import { hasRight, requireStaff, requireStore, type Acting } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { rankOnBoard, ROWS_SHOWN } from '../../platform/rank/levelBoards.ts';
import { cancelEntry } from '../../platform/tournament/entering.ts';
import { cancelTournament } from '../../platform/tournament/organizing.ts';
import {
  entries,
  entriesOf,
  lastDayOf,
  openingOf,
  tournaments,
  type Tournament,
} from '../../platform/tournament/records.ts';
import { cancellationToWire } from '../../platform/tournament/wire.ts';
import { changesIn, edit, isBeforeStart, publish, rulesTemplate } from './hosting.ts';
import { entryToWire, tournamentToWire } from './wire.ts';

type Permit = (acting: Acting) => boolean;

/**
 * A manager passes by role alone, even where their rights leave publishing out; other roles need
 * one of the two rights.
 */
const mayPublish: Permit = (acting) =>
  acting.role === 'manager' || hasRight(acting, 'tournaments.create', 'tournament:tournament:create');
/**
 * The permits nest: who may publish may also manage, and who may manage may also view. The right
 * to cancel does not open publishing in return.
 */
const mayManage: Permit = (acting) => mayPublish(acting) || hasRight(acting, 'tournaments.cancel');
const mayView: Permit = (acting) =>
  mayManage(acting) || hasRight(acting, '/tournaments', 'tournament:tournament:view');

/**
 * Hands back the acting staff member so that a handler can check and go on in one expression; a
 * failed permit ends the call with 403.
 */
function requireWho(call: Call, permit: Permit): Acting {
  const acting = requireStaff(call);
  return permit(acting) ? acting : refuse('没有操作权限', 403);
}

/**
 * The store test is part of the lookup, so an id from another store does not get through. A
 * tournament without a store is compared as store 0.
 */
const ownTournament = ({ staff }: Acting, id: number) =>
  tournaments.need(id, ({ storeId }) => storeIdsOf(staff).includes(storeId ?? 0));

/** What is to come first, the nearest on top; then the past, the latest on top. */
function byNearness(a: Tournament, b: Tournament): number {
  const aIsOver = lastDayOf(a) < today();
  const bIsOver = lastDayOf(b) < today();
  // false - true is -1, so what is still to come sorts before what is over. The second part counts
  // only when both are on the same side, which is why looking at a alone is enough to flip the
  // order for the past.
  return Number(aIsOver) - Number(bIsOver) || (openingOf(a) - openingOf(b)) * (aIsOver ? -1 : 1);
}

export const routes: Routes = {
  'GET /api/tournaments'(call) {
    const { storeIds } = requireWho(call, mayView);
    return tournaments
      .where(({ storeId }) => storeIds.includes(storeId ?? 0))
      .sort(byNearness)
      .map(tournamentToWire);
  },

  'GET /api/tournaments/rules-template'(call) {
    requireWho(call, mayView);
    // A draw size of 0 falls back to 4, while a category of 0 is passed on as it is.
    return { rulesText: rulesTemplate(call.int('drawSize') || 4, call.int('category')) };
  },

  'GET /api/tournaments/leaderboard'(call) {
    const { business } = requireWho(call, mayView);
    // Keyed by member id because the board ranks members, while the answer carries the id and name
    // from this business's own file. Deleted files drop out here, before the ranking, so they use
    // up none of the rows shown.
    const files = new Map(
      filesOfBusiness(business.id)
        .filter(({ state }) => state !== 'deleted')
        .map((file) => [file.memberId, file]),
    );
    return rankOnBoard(
      call,
      [...files.keys()].map((id) => members.need(id)),
    )
      .slice(0, ROWS_SHOWN)
      .map(({ member: { id }, shown }) => ({
        memberId: files.get(id)?.id,
        name: files.get(id)?.name,
        ...shown,
      }));
  },

  'GET /api/tournaments/:id/entries'(call) {
    const acting = requireWho(call, mayView);
    // Entries made at the same moment fall back to their id, which keeps the order stable between
    // calls.
    return entriesOf(ownTournament(acting, call.int('id')))
      .sort((a, b) => a.createdAt - b.createdAt || a.id - b.id)
      .map((entry) => entryToWire(acting, entry));
  },

  'POST /api/tournaments/publish'(call) {
    const acting = requireWho(call, mayPublish);
    // Without a stadiumId the first store of the staff member is taken; requireStore checks either
    // one.
    const store = requireStore(acting, call.int('stadiumId', acting.storeIds[0]));
    return { id: publish(store, changesIn(call.body)).id };
  },

  'PATCH /api/tournaments/:id': (call) =>
    edit(ownTournament(requireWho(call, mayManage), call.int('id')), changesIn(call.body)),

  'POST /api/tournaments/:id/cancel': (call) =>
    cancelTournament(ownTournament(requireWho(call, mayManage), call.int('id'))),

  'POST /api/tournaments/entries/:id/cancel'(call) {
    const acting = requireWho(call, mayManage);
    const entry = entries.need(call.int('id'));
    // The entry is found by its id alone, so the right to its store is checked through the
    // tournament it belongs to.
    const tournament = ownTournament(acting, entry.event.tournament.id);
    // Staff may cancel until the start, even after sign-up has closed. A cancelled tournament
    // skips the time check, so its entries can still be cancelled later.
    if (!tournament.cancelled && !isBeforeStart(tournament)) refuse('比赛已经开始，不能取消报名');
    return cancellationToWire(cancelEntry(entry, acting.staff.id));
  },
};
