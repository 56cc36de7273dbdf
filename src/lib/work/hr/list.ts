/*
 * Holds the logic of the HR lists between a link, the filters, the request and the cards.
 * hrListFilters cleans what a link asks for, the filters grow from that with the keyword, archive
 * and talent choices, and extraQuery picks the ones that a section's request takes beyond keyword
 * and status. Returned records go through recordCard, which lets cardFace choose the wording by
 * section and then adds badge, tone and footer.
 */
import { joined } from '@/lib/format/text';
import { hiringTimeline } from '@/lib/work/approvals/hrFlow';
import type { HrTone } from '@/lib/work/kit/statusTint';

import {
  CANDIDATE_STAGES,
  CASE_STATUS,
  CASE_TYPES,
  codeText,
  HIRING_STATUS,
  HR_ROLES,
  ITEM_CATEGORIES,
  type Vocabulary,
} from './labels';
import { HIRING } from './rules';
import type { HrSection } from './sections';
import type { ListedHiring, ListedHrRecord } from './types';

/** What the chips of a section's list choose from. */
export const STATUS_LABELS: Record<HrSection, Vocabulary> = {
  hiring: HIRING_STATUS,
  candidates: CANDIDATE_STAGES,
  cases: CASE_STATUS,
  items: ITEM_CATEGORIES,
};

type HrLink = Partial<Record<'id' | 'case' | 'status' | 'mine' | 'overdue', string>>;

/**
 * `id` wins over `case`, even as an empty string. Text that is no number, and 0, both give null:
 * 'abc' becomes NaN, which is falsy.
 */
export const linkedRecordId = (link: HrLink) => Number(link.id ?? link.case) || null;

export type LinkFilters = ReturnType<typeof hrListFilters>;

/**
 * A status has to be a key of the section's own labels, so '5' is kept for hiring but becomes ''
 * for candidates. The two flags count only in cases, and only as the exact text 'true'.
 */
export const hrListFilters = ({ status = '', mine, overdue }: HrLink, section: HrSection) => ({
  status: Object.hasOwn(STATUS_LABELS[section], status) ? status : '',
  mine: section === 'cases' && mine === 'true',
  overdue: section === 'cases' && overdue === 'true',
});

interface TalentFilters {
  positions: string[];
  sources: string[];
  /** A store's id; empty for all. */
  campus: string;
}

export interface HrFilters extends LinkFilters, TalentFilters {
  keyword: string;
  archive: '' | 'active' | 'archived';
}

export const NO_TALENT_FILTERS: TalentFilters = { positions: [], sources: [], campus: '' };

/** The choice of archive is a view of the list, not a filter: it stays when these are cleared. */
export const NO_FILTERS = { ...NO_TALENT_FILTERS, keyword: '', status: '', mine: false, overdue: false };

/**
 * Counts the kinds of filter in use, not the choices: two positions and a campus give 2. The
 * length test works for the arrays and for the campus string alike.
 */
export const talentFilterCount = ({ positions, sources, campus }: TalentFilters) =>
  [positions, sources, campus].filter(({ length }) => length > 0).length;

export const isFiltered = (filters: HrFilters) =>
  !!(filters.keyword || filters.status || filters.mine || filters.overdue || talentFilterCount(filters));

/**
 * Status and keyword travel separately. Cases send both flags even when false; hiring and items
 * add nothing, whatever the filters hold. Positions a and b go out as the single value 'a,b'.
 */
export function extraQuery(section: HrSection, filters: HrFilters): object {
  const { archive, positions, sources, campus, mine, overdue } = filters;
  if (section === 'cases') return { mine, overdue };
  if (section !== 'candidates') return {};
  return { archive, position: positions.join(','), source: sources.join(','), stadiumId: campus };
}

interface CardFace {
  title: string;
  subtitle?: string;
  code: string | number;
  line?: string;
  footer?: string;
}

/**
 * The code is left raw, since recordCard needs it for both the badge and the tone. Hiring always
 * brings its own footer; the other sections leave it to recordCard.
 */
function cardFace(record: ListedHrRecord): CardFace {
  switch (record.section) {
    case 'hiring':
      return {
        title: codeText(HR_ROLES, record.role) || '招聘需求',
        subtitle: record.stadiumName || '全公司',
        code: record.status,
        footer: hiringTimeline(record) || `需求 #${record.id}`,
      };
    case 'candidates':
      return { title: record.name, code: record.stage, line: joined([record.position, record.source]) };
    case 'cases':
      return {
        title: `${codeText(CASE_TYPES, record.type, '员工流程')} · ${record.before.name || `员工 #${record.staffId}`}`,
        code: record.status,
        line: `生效日期 ${record.effectiveDate || '待确认'}`,
      };
    case 'items':
      return { title: record.name, code: record.category, line: `库存 ${record.stock} ${record.unit}` };
  }
}

/**
 * Number and word codes can share this table because object keys are strings. 'rejected' serves
 * candidates and cases alike.
 */
const BADGE_TONES: Record<string, HrTone> = {
  [HIRING.recruiting]: 'orange',
  [HIRING.done]: 'green',
  [HIRING.cancelled]: 'neutral',
  [HIRING.rejected]: 'red',
  hired: 'green',
  completed: 'green',
  rejected: 'red',
};

/**
 * The labels have to belong to the record's section, or the badge falls back to its default text.
 * Codes without a tone turn blue: a case in 'review' does, and so does an item category. Without a
 * footer of its own, the card shows the deadline if there is one.
 */
export function recordCard(record: ListedHrRecord, labels: Vocabulary) {
  const { code, footer, ...face } = cardFace(record);
  return {
    ...face,
    badge: codeText(labels, code, '进行中'),
    tone: BADGE_TONES[code] ?? 'blue',
    footer: footer ?? (record.deadline ? `目标到岗  ${record.deadline}` : '查看办理记录'),
  };
}

/**
 * Typed as plain numbers so that `includes` accepts whatever status a record holds.
 */
const CLOSED: number[] = [HIRING.done, HIRING.cancelled, HIRING.rejected];

/**
 * People still missing are not enough: a cancelled request with 2 remaining has no open gap.
 */
export const hasOpenGap = ({ remaining, status }: ListedHiring) => remaining > 0 && !CLOSED.includes(status);
