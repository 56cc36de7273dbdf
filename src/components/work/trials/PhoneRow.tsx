/*
 * Shows a labelled phone through CustomerPhone, or a plain row with only the label when the phone
 * is empty.
 */
import { textStyles } from '@/components/ui';
import { DetailRow, KV } from '@/components/work/kit';
import { CustomerPhone } from '@/components/work/leads/CustomerPhone';

export function PhoneRow({ label, phone }: { label: string; phone: string }) {
  if (!phone) return <KV k={label} />;
  return (
    <DetailRow label={label}>
      <CustomerPhone phone={phone} textStyle={textStyles.detail} />
    </DetailRow>
  );
}
