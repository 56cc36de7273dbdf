/*
 * Answers the assistant's data needs by calling the handlers that the screens use, inside the
 * process and without a network round trip. Each request is built anew from the asker's
 * authorization and place headers, so every handler checks rights as it would for a screen. The
 * same class also turns words into stores and colleagues, taking the newest line that names any. A
 * desk is bound to one call, though it can be given an earlier place.
 */
import { refuse } from '../../core/refusal.ts';
import { staffMembers, type Staff } from '../../core/staff.ts';
import { stores, storesOf, type Store } from '../../core/stores.ts';
import { requireStaff, requireStore, type Acting } from '../../http/rights.ts';
import { Call, type Routes } from '../../http/subject.ts';
import { workApprovals } from '../approvals/subject.ts';
import { workCards } from '../cards/subject.ts';
import { cardSale } from '../checkout/sale/subject.ts';
import { workCourts } from '../courts/subject.ts';
import { finance } from '../finance/subject.ts';
import { advisorHome } from '../home/advisor/subject.ts';
import { financeHome } from '../home/hq/subject.ts';
import { hrHome } from '../home/hr/subject.ts';
import { headOffice } from '../hq/subject.ts';
import { hrRecords } from '../hr/hrRecords.ts';
import { workLeads } from '../leads/subject.ts';
import { payroll } from '../payroll/subject.ts';
import { workPlans } from '../plans/subject.ts';
import { workPlays } from '../plays/subject.ts';
import { reports } from '../reports/subject.ts';
import { targets } from '../targets/subject.ts';
import { workTrials } from '../trials/subject.ts';
import { newestNamed } from './hearing.ts';
import { branchOf } from './writing.ts';

// prettier-ignore
const SUBJECTS = [
  workApprovals, workCards, cardSale, workCourts, finance, headOffice, workLeads, payroll, workPlans, workPlays, reports, workTrials,
  advisorHome, financeHome, hrHome, hrRecords, targets,
];
/**
 * Merging into a fresh object leaves the subjects' own tables untouched; a key held by two
 * subjects goes to the one listed later.
 */
const ROUTES: Routes = Object.assign({}, ...SUBJECTS.map(({ routes }) => routes));

const PLACE_HEADERS = ['x-portal', 'x-stadium-id', 'x-role-workspace', 'x-operations-stadium'];

/** "海淀店", but not "门店", "哪个店", "到店" or "今天店里". */
const OTHER_STORE = /(?:(?![门本们分每各全这该家个几到进来在])\p{Script=Han}){2}店(?!里)/u;

/** The workspace and store in which a request was made. */
export type Place = Record<string, string>;

const placeOf = (call: Call): Place =>
  Object.fromEntries(PLACE_HEADERS.map((name) => [name, call.header(name)]));

/** The assistant has no rights of its own: it calls the screens' routes in the name of whoever asks. */
export class Desk {
  readonly acting: Acting;
  readonly place: Place;
  readonly #origin: string;
  readonly #headers: Place;

  /**
   * A place passed in replaces only the place headers; the authorization is still that of the
   * present call. The origin and headers must be set before `this.call()`, which reads both to
   * build the request for the rights check.
   */
  constructor(call: Call, place = placeOf(call)) {
    this.place = place;
    this.#origin = call.origin;
    this.#headers = { ...place, authorization: call.header('authorization') };
    this.acting = requireStaff(this.call());
  }

  call(query: object = {}, body: object = {}): Call {
    const search = new URLSearchParams(Object.entries(query).map(([name, value]) => [name, String(value)]));
    return new Call(new Request(`${this.#origin}/?${search}`, { headers: this.#headers }), body);
  }

  get<T>(path: `/${string}`, query: object = {}): T {
    return this.#run(`GET ${path}`, this.call(query));
  }

  /** The path's parameters go with the body. */
  post<T>(path: `/${string}`, body: object): T {
    return this.#run(`POST ${path}`, this.call({}, body));
  }

  /** The stores that the words name, else those of the workspace. */
  storesIn(words: string): [Store, ...Store[]] {
    // The first two characters of a branch name are enough to name it, so one line may match
    // several stores.
    const named = newestNamed(words, (line) =>
      storesOf(this.acting.business.id).filter((store) => line.includes(branchOf(store).slice(0, 2))),
    );
    // Looked for only when no known store is named: "海淀店今晚有场吗" yields "海淀店" and is refused, rather
    // than answered for the workspace's own stores.
    const unknown = named.length === 0 && OTHER_STORE.exec(words)?.[0];
    if (unknown) refuse(`没有叫「${unknown}」的门店`);
    const [first, ...others] =
      named.length > 0
        ? named.map(({ id }) => requireStore(this.acting, id))
        : this.acting.storeIds.map((id) => stores.need(id));
    return [first ?? refuse('你还没有分配门店'), ...others];
  }

  /** The colleagues whom the words name, as "马骁" or "马教练". */
  colleaguesIn(words: string): Staff[] {
    const { id } = this.acting.business;
    const colleagues = staffMembers.where(({ businessId, name }) => businessId === id && !!name);
    // "马教练" matches by the first character of the name, so colleagues who share it are all
    // returned.
    return newestNamed(words, (line) =>
      colleagues.filter(({ name }) => line.includes(name) || line.includes(`${name[0]}教练`)),
    );
  }

  #run<T>(route: keyof Routes, call: Call): T {
    const handle = ROUTES[route];
    // A plain error, not a refusal: a route missing here is a mistake in a tool, not something to
    // tell the asker.
    if (!handle) throw new Error(`The assistant knows no route ${route}`);
    return handle(call) as T;
  }
}
