/*
 * Sends the HR requests of the work client and turns raw replies into typed records. The section
 * picks both the address, through hrBase, and the parser, through one of two tables. Lists on
 * screen are read a page at a time with the filters in the query, while employees and the staff
 * directory go through allPages, which gathers pages until the list ends.
 */
import { workHttp } from '@/lib/http/workClient';
import { num, numberOrNull, parseNamed, record, records, texts, type Raw } from '@/lib/read/fields';
import { seenOn } from '@/lib/work/core/seenOn';
import { parseDirectoryEntry } from '@/lib/work/hq/staff/types';

import type { CreationBody } from './creation';
import type { HrSection } from './sections';
import {
  parseCandidate,
  parseCase,
  parseEmployee,
  parseFlowPlan,
  parseHiringRequest,
  parseItem,
  parseItemMonthlyReport,
  parseListedCandidate,
  parseListedCase,
  parseListedHiring,
  parseListedItem,
  parsePersonOption,
  type HrPageData,
  type HrRecord,
  type ListedHrRecord,
} from './types';

/**
 * Rows of a list and the reply of a detail request are parsed differently, so a new section needs
 * an entry here and in PARSERS.
 */
const LISTED: Record<HrSection, (raw: Raw) => ListedHrRecord> = {
  hiring: parseListedHiring,
  candidates: parseListedCandidate,
  cases: parseListedCase,
  items: parseListedItem,
};

const PARSERS: Record<HrSection, (raw: Raw) => HrRecord> = {
  hiring: parseHiringRequest,
  candidates: parseCandidate,
  cases: parseCase,
  items: parseItem,
};

/**
 * Together with the page limit this caps a whole list at 100 × 50 = 5000 rows; rows past that are
 * left out without an error.
 */
const WHOLE_LIST_PAGE_SIZE = 100;
const WHOLE_LIST_MOST_PAGES = 50;

/**
 * Hiring requests live outside /api/hr: 'hiring' gives /api/hiring-requests, 'cases' gives
 * /api/hr/cases.
 */
export const hrBase = (section: HrSection) =>
  section === 'hiring' ? '/api/hiring-requests' : `/api/hr/${section}`;

export const seenInSection = (section: HrSection) => seenOn(section === 'hiring' ? section : `hr-${section}`);

/** The rows of every page, and the replies that they came in. */
async function allPages(path: string, query: object) {
  // Pages are asked for one after another, because each reply decides whether the next is needed.
  const rows: Raw[] = [];
  const replies: Raw[] = [];
  for (let page = 1; page <= WHOLE_LIST_MOST_PAGES; page++) {
    // The query is spread last, so a page or pageSize in it would override the loop's own.
    const reply = await workHttp.getOne(path, record, { page, pageSize: WHOLE_LIST_PAGE_SIZE, ...query });
    const list = records(reply.list);
    rows.push(...list);
    replies.push(reply);
    // A missing total counts as Infinity, so only an empty page or the page limit ends the loop
    // then. With a total of 250 the third page ends it, with no extra empty request. The reply is
    // stored before this check, so the last one is kept too.
    if (list.length === 0 || rows.length >= num(reply.total, Infinity)) break;
  }
  return { rows, replies };
}

export const hrApi = {
  // The extra filters come last and would win over a page, keyword or status of the same name.
  page: (section: HrSection, page: number, keyword: string, status: string, extra: object = {}) =>
    workHttp.getOne(
      `${hrBase(section)}/page`,
      (raw): HrPageData => ({
        rows: records(raw.rows).map(LISTED[section]),
        page: num(raw.page),
        pageSize: num(raw.pageSize),
        total: num(raw.total),
      }),
      { page, keyword, status, ...extra },
    ),

  /** Null when the reply holds no record. */
  detail: (section: HrSection, id: number) =>
    workHttp.getOne(`${hrBase(section)}/${id}/detail`, (raw) => (raw.id ? PARSERS[section](raw) : null)),

  // The description in `about` leaves out appliedAt, so two bodies that differ only in that field
  // are described alike.
  create: (section: HrSection, body: CreationBody) =>
    workHttp.post(hrBase(section), body, {
      ...seenInSection(section),
      about: { ...body, appliedAt: undefined },
    }),

  people: () => workHttp.getAll('/api/hr/options', parsePersonOption),

  /** The stores that the user may address or look into. */
  ownCampuses: () => workHttp.getAll('/api/hr/campuses', parseNamed),

  recruitSources: async () => texts(await workHttp.get('/api/hr/recruit-sources')),

  itemMonthly: (month: string) => workHttp.getOne('/api/hr/items/monthly', parseItemMonthlyReport, { month }),

  hiringFlow: (stadiumId: number) =>
    workHttp.getOne('/api/hiring-requests/flow', parseFlowPlan, { stadiumId }),

  caseFlow: (type: string, staffId: number) =>
    workHttp.getOne('/api/hr/flow-rules/resolve', parseFlowPlan, { type, staffId }),

  noticeEveryone: () => workHttp.getOne('/api/hr/notices/everyone', (raw) => ({ count: num(raw.count) })),

  async remindNotice(id: number) {
    const { sent, pending } = record(
      await workHttp.post(`/api/hr/notices/${id}/remind`, {}, { repeatable: 'by hand' }),
    );
    return { sent: num(sent), pending: num(pending) };
  },

  // Only the rows matter here; staffDirectory also needs the replies, for its regions.
  employees: async () => (await allPages('/api/hr/employees', { employment: 'all' })).rows.map(parseEmployee),

  async staffDirectory(regionId?: number) {
    const { rows, replies } = await allPages('/api/staff', { state: 'all', regionId });
    // Regions come beside the rows, not in them. The last reply that has the field wins, even if
    // its array is empty, and the regions of different pages are not merged.
    const regions = records(replies.findLast((reply) => reply.regions)?.regions);
    return {
      list: rows.map(parseDirectoryEntry),
      regions: regions.map((region) => ({ ...parseNamed(region), parentId: numberOrNull(region.parentId) })),
    };
  },
};
