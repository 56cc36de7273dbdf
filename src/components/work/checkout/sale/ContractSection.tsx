/*
 * Shows whether the contracts for a card order are signed and lets the seller check again. Nothing
 * is checked until `canCheck` holds, because the contracts depend on the collecting party of the
 * chosen way.
 */
import { useState } from 'react';

import { Button, Card, ErrorLine, Loading } from '@/components/ui';
import { Hint, KV, Section } from '@/components/work/kit';
import type { CardOrder } from '@/lib/work/checkout/sale/useCardOrder';

import { PaymentContractNotice } from '../PaymentContractNotice';

export function ContractSection({ checkout }: { checkout: CardOrder }) {
  const { unsigned, ready } = checkout;
  // Drives the spinner on the refresh button alone, apart from the query's own `loading`.
  const [asking, setAsking] = useState(false);

  // Rereads just the unsigned contracts. Coming back from the contract notice calls
  // `checkout.refresh` instead.
  async function ask() {
    setAsking(true);
    await unsigned.refresh();
    setAsking(false);
  }

  // The error, signed and unsigned blocks are tested separately. An empty list of unsigned
  // contracts shows no notice, and the signed text depends on `ready`, not on that emptiness.
  return (
    <Section title="协议/合同">
      {checkout.canCheck ? (
        <>
          {unsigned.loading && <Loading />}
          {!!unsigned.error && (
            <>
              <ErrorLine text={unsigned.error} />
              <Button title="重新加载合同" variant="soft" onPress={ask} />
            </>
          )}
          {ready && (
            <Card padded>
              <KV k="协议/合同" v="已签署" />
              <Hint>合同要求已核验，可继续收款。</Hint>
            </Card>
          )}
          {!!unsigned.data?.length && (
            <PaymentContractNotice contracts={unsigned.data} onReturned={checkout.refresh} />
          )}
          <Button title="刷新签署状态" variant="outline" loading={asking} onPress={ask} />
        </>
      ) : (
        <Hint>选择有效收款方式后加载合同（合同按所选方式对应的收款主体核验）。</Hint>
      )}
    </Section>
  );
}
