import type { InvoiceRequest } from '@/lib/work/invoices/types';

export interface DecisionProps {
  request: InvoiceRequest;
  onClose: () => void;
  /** Called after a success. It closes the form and loads the request again. */
  onDone: () => unknown;
}
