import type { WorkflowAction } from '@/components/work/kit';
import type { FinanceDocument } from '@/lib/work/documents/types';

import type { FileOpener } from './FileChips';

/** What the dialog gives each of its sections. They share one runner, so one act goes at a time. */
export interface SectionProps {
  document: FinanceDocument;
  action: WorkflowAction;
  opener: FileOpener;
}
