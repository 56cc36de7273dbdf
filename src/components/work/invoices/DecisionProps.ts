import type { InvoiceRequest } from '@/lib/work/invoices/types';

export interface DecisionProps {
  request: InvoiceRequest;
  onClose: () => void;
  /** Follows a success: closes it and reads the request anew. */
  onDone: () => unknown;
}
