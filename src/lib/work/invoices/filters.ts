import { monthToDateRange, type DateRange } from '@/lib/work/kit/ranges';

export interface InvoiceFilter {
  /** Empty for all. */
  status: string;
  /** Only what waits for the viewer; it overrides the status. */
  mine: boolean;
  keyword: string;
  sellerId: string;
  stadiumId: number | null;
  dateBasis: string;
  /** Not used while `allDates` is on, but kept for when it is switched off. */
  range: DateRange;
  allDates: boolean;
}

/** The filter sheet while nothing is chosen in it. */
export const NO_SHEET_FILTERS = { sellerId: '', stadiumId: null, dateBasis: 'applied', allDates: true };

export const initialInvoiceFilter = (now: Date): InvoiceFilter => ({
  ...NO_SHEET_FILTERS,
  status: '',
  mine: false,
  keyword: '',
  range: monthToDateRange(now),
});

export const activeFilterCount = ({ sellerId, stadiumId, dateBasis, allDates }: InvoiceFilter) =>
  [sellerId, stadiumId !== null, dateBasis !== 'applied', !allDates].filter(Boolean).length;

export const rangeSubtitle = ({ allDates, dateBasis, range }: InvoiceFilter) =>
  allDates ? undefined : `${dateBasis === 'issued' ? '开票日期' : '申请日期'} ${range.start} 至 ${range.end}`;

export type InvoiceQuery = ReturnType<typeof invoiceQuery>;

export const invoiceQuery = ({ mine, allDates, range, ...filter }: InvoiceFilter) => ({
  status: mine ? '1' : filter.status,
  handler: mine ? 'me' : '',
  keyword: filter.keyword,
  sellerId: filter.sellerId,
  stadiumId: filter.stadiumId,
  dateBasis: filter.dateBasis,
  dateStart: allDates ? '' : range.start,
  dateEnd: allDates ? '' : range.end,
});
