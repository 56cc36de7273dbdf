import type { InvoiceRequest } from '@/lib/work/invoices/types';

export interface DecisionProps {
  request: InvoiceRequest;
  onClose: () => void;
  onDone: () => unknown;
}
