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
export { Hint } from './frame/Hint';
export { KV } from './frame/KV';
export { LinkChip } from './frame/LinkChip';
export { PickRow } from './frame/PickRow';
export { Pill } from './frame/Pill';
export { SearchField } from './frame/SearchField';
export { SectionTitle } from './frame/SectionTitle';
export { TextAction } from './frame/TextAction';
export { ValueRow } from './frame/ValueRow';
export { WorkScreen } from './frame/WorkScreen';

export { WorkList } from './list/WorkList';

export { MoneyTile } from './tiles/MoneyTile';
export { StatRow } from './tiles/StatRow';
export { StatTile } from './tiles/StatTile';

export { QueryState } from './workflow/QueryState';
export { useWorkflowAction, type WorkflowAction } from './workflow/useWorkflowAction';
export { WorkflowDenied } from './workflow/WorkflowDenied';
export { WorkflowScope } from './workflow/WorkflowScope';

export { HrBadge } from './hr/HrBadge';
export { HrDisclosure } from './hr/HrDisclosure';
export { HrEmpty } from './hr/HrEmpty';
export { HrFeedback } from './hr/HrFeedback';
export { HrMetrics, type HrMetric } from './hr/HrMetrics';
export { HrMonth } from './hr/HrMonth';
export { HrPanel } from './hr/HrPanel';
export { hrStyles } from './hr/hrStyles';
export { HrTabs } from './hr/HrTabs';

export { ChangeRow } from './form/ChangeRow';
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
