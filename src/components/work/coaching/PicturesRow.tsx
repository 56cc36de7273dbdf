/*
 * Shows pictures in a labelled row, or 无 in their place when the list is empty.
 */
import { DetailRow, KV } from '@/components/work/kit';
import { TrialAttachments } from '@/components/work/trials/TrialAttachments';

export function PicturesRow({ label, urls }: { label: string; urls: string[] }) {
  if (urls.length === 0) return <KV k={label} v="无" />;
  return (
    <DetailRow label={label}>
      <TrialAttachments urls={urls} />
    </DetailRow>
  );
}
