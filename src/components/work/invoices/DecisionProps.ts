import type { InvoiceRequest } from '@/lib/work/invoices/types';

export interface DecisionProps {
  request: InvoiceRequest;
  onClose: () => void;
  /** Closes it and reads the request anew: after a success, and when only that tells whether it was made. */
  onDone: () => unknown;
}
