export { QuickGrid, tintBg, type QuickGridItem } from '@/components/ui';
export {
  ATTACHMENT_IMAGE_QUALITY,
  ATTACHMENT_MAX_BYTES,
  ATTACHMENT_MAX_MB,
  ATTACHMENT_READ_TIMEOUT_MS,
  ATTACHMENT_TOTAL_MAX_BYTES,
  ATTACHMENT_TOTAL_MAX_MB,
  attachmentHint,
  attachmentRejectReason,
  base64Bytes,
  base64ImageMime,
  dataUrlBytes,
} from '@/lib/work/kit/attachments';
export type { FinanceLogEntry } from '@/lib/work/kit/financeLogs';
export type { WorkListPage } from '@/lib/work/kit/paging';
export { STATUS_TINT, type HrTone, type StatusPill, type TintRole } from '@/lib/work/kit/statusTint';

export { Divider } from './frame/Divider';
export { FilterRow } from './frame/FilterRow';
export { HeaderAction } from './frame/HeaderAction';
export { HeldRoom } from './frame/HeldRoom';
export { Hint } from './frame/Hint';
export { KV } from './frame/KV';
export { LinkChip } from './frame/LinkChip';
export { PickRow, PickRowLabel } from './frame/PickRow';
export { Pill } from './frame/Pill';
export { SearchField } from './frame/SearchField';
export { Section } from './frame/Section';
export { SectionCard } from './frame/SectionCard';
export { SectionTitle } from './frame/SectionTitle';
export { ValueRow } from './frame/ValueRow';
export { WorkScreen } from './frame/WorkScreen';

export { ListPager } from './list/ListPager';
export { OperationLog } from './list/OperationLog';
export { WorkList } from './list/WorkList';

export { Figure } from './tiles/Figure';
export { MoneyTile } from './tiles/MoneyTile';
export { StatRow } from './tiles/StatRow';
export { StatTile } from './tiles/StatTile';

export { MissingRecord } from './workflow/MissingRecord';
export { QueryState } from './workflow/QueryState';
export { useWorkflowAction, type WorkflowAction } from './workflow/useWorkflowAction';
export { WorkflowDenied } from './workflow/WorkflowDenied';
export { WorkflowScope } from './workflow/WorkflowScope';

export { HrBadge } from './hr/HrBadge';
export { HrDisclosure } from './hr/HrDisclosure';
export { HrEmpty } from './hr/HrEmpty';
export { HrFeedback } from './hr/HrFeedback';
export { HrMetrics } from './hr/HrMetrics';
export { HrMonth } from './hr/HrMonth';
export { HrPanel } from './hr/HrPanel';
export { HR_TONES, blockStyles } from './hr/blockStyles';
export { HrTabs } from './hr/HrTabs';

export { ChangeRow } from './form/ChangeRow';
export { ChipsField } from './form/ChipsField';
export { ChoiceChips, type Choice } from './form/ChoiceChips';
export { ChoiceField } from './form/ChoiceField';
export { FieldLabel } from './form/FieldLabel';
export { ImageAttachments } from './form/ImageAttachments';
export { InputField } from './form/InputField';
export { MemberHeaderCard } from './form/MemberHeaderCard';
export { PickerField } from './form/PickerField';
export { ReadonlyField } from './form/ReadonlyField';

export { FinanceHeadCard } from './finance/FinanceHeadCard';
export { FinanceLogs } from './finance/FinanceLogs';
export { FinanceMember } from './finance/FinanceMember';
export { FinanceRecordRow } from './finance/FinanceRecordRow';
export { FinanceSection } from './finance/FinanceSection';

export { RangeCalendar } from '@/components/ui';
export { rangeTapHint, tapRangeDay, type DaySpan } from '@/lib/format/daySpan';
export {
  addDays,
  dayStrip,
  hm,
  humanDate,
  humanDateTime,
  isYmd,
  startOfMonth,
  ymd,
  type DayCell,
} from '@/lib/work/kit/dates';
export { bareCents, formatCents, symbolFirst } from '@/lib/work/kit/money';
export {
  comingWeekRange,
  customRange,
  legacyShortcuts,
  monthToDateDefault,
  monthToDateRange,
  quickRanges,
  rangeConfirmText,
  rangeOn,
  rangeText,
  REPORT_RANGE_KEYS,
  reportRanges,
  shortcutOf,
  standardRanges,
  todayDefault,
  todayRange,
  validDateRange,
  type DateRange,
  type QuickRangeKey,
} from '@/lib/work/kit/ranges';
export { useNow, useToday } from '@/lib/load/useNow';
export { useMonth } from '@/lib/work/kit/useMonth';
export { useRange, useRangeFilter } from '@/lib/work/kit/useRange';
export { CustomerDateField } from './dates/CustomerDateField';
export { DateQuick } from './dates/DateQuick';
export { DateRangeField } from './dates/DateRangeField';
export { DayRangeFilter } from './dates/DayRangeFilter';
export { DayStrip } from './dates/DayStrip';
export { RangeField } from './dates/RangeField';
export { RangeShortcuts } from './dates/RangeShortcuts';
export { ReportDateRange } from './dates/ReportDateRange';
export { TimeRangeField } from './dates/TimeRangeField';
export { TimeRangeSheet } from './dates/TimeRangeSheet';

export {
  filterOptions,
  hrOptions,
  idsParam,
  OPTION_SEARCH_FROM,
  optionKindOf,
  optionLabel,
  pickedCountText,
  pickedNames,
  pickedOptionsText,
  showOptionSearch,
  toggleOption,
  type LabeledOption,
  type NamedOption,
  type OptionKind,
} from '@/lib/work/kit/options';
export { useMemberOptions } from '@/lib/work/kit/useMemberOptions';
export { useOptionKeyword } from '@/lib/work/kit/useOptionKeyword';
export { usePending, type Pending } from '@/lib/work/kit/usePending';
export { CampusChips } from './options/CampusChips';
export { CheckSquare } from './options/CheckSquare';
export { ChipOptionGroup } from './options/ChipOptionGroup';
export { ChipStrip } from './options/ChipStrip';
export { ChoiceRow } from './options/ChoiceRow';
export { MemberOptionSheet } from './options/MemberOptionSheet';
export { OneOptionField } from './options/OneOptionField';
export { OptionPickRow } from './options/OptionPickRow';
export { OptionSearch } from './options/OptionSearch';
export { PickedCount } from './options/PickedCount';

export { DetailRow } from './filters/DetailRow';
export { FilterEntry } from './filters/FilterEntry';
export { OptionSheet } from './filters/OptionSheet';
export { RangeFilter } from './filters/RangeFilter';
export { Stars } from './filters/Stars';
export { SwitchRow } from './filters/SwitchRow';

export { HrDateField } from './hr/HrDateField';
export { HrField } from './hr/HrField';
export { HrPick } from './hr/HrPick';

export { CARD_CATEGORY_OPTIONS, singleFilter, type ReportFilterItem } from '@/lib/work/kit/reportFilters';
export { useReportScope, useStadiumNames, useStaffOptions } from '@/lib/work/kit/reportOptions';
export { ReportFilterBar } from './filters/ReportFilterBar';
