import { CustomerPhone } from '@/components/work/leads/CustomerPhone';

import { KV } from '../frame/KV';
import { ValueRow } from '../frame/ValueRow';

export function FinanceMember({ name, phone }: { name?: string | null; phone?: string | null }) {
  return (
    <>
      <KV k="会员姓名" v={name || (phone ? '' : '散客')} />
      <ValueRow label="会员电话" control={phone ? <CustomerPhone phone={phone} /> : undefined} />
    </>
  );
}
