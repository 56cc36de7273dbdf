/*
 * Lists the printers that can take a receipt and sends a print task to one of them. Both calls
 * turn the kind and id into one request description, which holds the two paths and the body
 * builder, so listing and printing cannot drift apart.
 */
import { workHttp } from '@/lib/http/workClient';
import { record } from '@/lib/read/fields';

import { parsePrinter, parsePrintReply, type ReceiptKind } from './receipts';

const AT_THE_PRINTER = { repeatable: 'by hand', advice: '请先看看打印机有没有出小票。' } as const;

const orderInBody = (root: string, orderId: number) => ({
  printersPath: `${root}/order-receipt-printers?orderId=${orderId}`,
  printPath: `${root}/order-print-receipt`,
  body: (printerId: number) => ({ orderId, printerId }),
});

/**
 * The id is already in the path here, so the body carries the printer alone.
 */
const idInPath = (root: string, id: number) => ({
  printersPath: `${root}/${id}/receipt-printers`,
  printPath: `${root}/${id}/print-receipt`,
  body: (printerId: number) => ({ printerId }),
});

/**
 * The last return serves the one kind left, 'card'. A kind added to `ReceiptKind` needs its own
 * branch above it, or it would be sent to the member card paths.
 */
function receiptRequest(kind: ReceiptKind, id: number) {
  if (kind === 'play') return orderInBody('/api/plays', id);
  if (kind === 'schedule') return orderInBody('/api/schedules', id);
  if (kind === 'space') return idInPath('/api/spaces/orders', id);
  if (kind === 'general') return idInPath('/api/finance/general-receipts', id);
  return idInPath('/api/cards/member-cards', id);
}

export const orderReceiptApi = {
  printers: (kind: ReceiptKind, id: number) =>
    workHttp.getAll(receiptRequest(kind, id).printersPath, parsePrinter),

  async print(kind: ReceiptKind, id: number, printerId: number) {
    const { printPath, body } = receiptRequest(kind, id);
    return parsePrintReply(record(await workHttp.post(printPath, body(printerId), AT_THE_PRINTER)));
  },
};
