import { Pill } from '@/components/work/kit';
import { complaintStatusText, complaintTint } from '@/lib/work/complaints/labels';

export function ComplaintStatusPill({ status }: { status: number }) {
  return <Pill text={complaintStatusText(status)} tint={complaintTint(status)} />;
}
