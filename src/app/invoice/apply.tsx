/*
 * Takes the invoice target from the route and, behind the sign-in wrapper, shows either the form
 * or the standing of a request already made. One request hook drives both views.
 */
import { useState } from 'react';

import { InvoiceForm } from '@/components/invoice/InvoiceForm';
import { InvoiceStanding } from '@/components/invoice/InvoiceStanding';
import { SignedIn } from '@/components/session/SignedIn';
import { AppHeader, Screen } from '@/components/ui';
import { EMPTY_INVOICE_DRAFT, invoiceTargetOf, type InvoiceTarget } from '@/lib/invoice/rules';
import { useInvoiceRequest } from '@/lib/invoice/useInvoiceRequest';
import { useScreenParams } from '@/lib/navigation/pane';

export default function InvoiceApplyScreen() {
  const target = invoiceTargetOf(useScreenParams());
  return (
    <Screen scroll header={<AppHeader back title="申请开票" />}>
      <SignedIn>
        <Application target={target} />
      </SignedIn>
    </Screen>
  );
}

/**
 * A component of its own, so that the request hook does not run until `SignedIn` renders its
 * children.
 */
function Application({ target }: { target: InvoiceTarget }) {
  const request = useInvoiceRequest(target);
  // Kept here, so that what was typed is still there after a status query or a rejection.
  const [draft, setDraft] = useState(EMPTY_INVOICE_DRAFT);

  // The form appears only once it is settled that nothing stands: no query running, no error and
  // no status. Otherwise a second request could be sent while an earlier one exists.
  if (request.querying || request.error || request.status !== null) {
    return <InvoiceStanding target={target} request={request} />;
  }
  return (
    <InvoiceForm
      target={target}
      draft={draft}
      onChange={setDraft}
      submitting={request.submitting}
      onSubmit={() => request.submit(draft)}
    />
  );
}
