/*
 * Loads one invoice request by its id and shows it with the actions open to the current staff
 * member. Someone who may handle it gets the buttons to reject or confirm, which open a second
 * sheet; for others an open request offers a reminder to the handler. After a decision the form
 * closes, then the request is loaded again, and then the caller is told, so that its own data can
 * follow.
 */
import { Text, View } from 'react-native';

import { Button, Sheet } from '@/components/ui';
import { blockStyles, QueryState, useWorkflowAction } from '@/components/work/kit';
import { useOpened } from '@/lib/dialog/useOpened';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import { isOpenInvoice, mayHandleInvoice } from '@/lib/work/invoices/rules';
import { invoiceHandlingNotes } from '@/lib/work/invoices/texts';
import type { SellerLabel } from '@/lib/work/invoices/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { ConfirmInvoiceSheet } from './ConfirmInvoiceSheet';
import { InvoiceFlows } from './InvoiceFlows';
import { invoiceStyles } from './invoiceStyles';
import { NoticeBox, NoticeText } from './Notice';
import { RejectInvoiceSheet } from './RejectInvoiceSheet';

interface InvoiceDetailProps {
  id: number;
  sellerLabel: SellerLabel;
  onClose: () => void;
  onChanged: () => unknown;
}

export function InvoiceDetail({ id, sellerLabel, onClose, onChanged }: InvoiceDetailProps) {
  // Undefined while the store holds no access, and passed on to the handling rule like that.
  const staffId = useWorkStore((s) => s.access?.staffId);
  const detail = useWorkQuery(financeReportsApi.invoice, [id], { cached: true });
  const [deciding, setDeciding] = useOpened<'confirm' | 'reject' | null>(null);

  // The order matters: the caller's refresh starts after this sheet's own reload has settled.
  // Should that reload throw, onChanged is not called.
  async function reload() {
    await detail.reload();
    await onChanged();
  }
  const urge = useWorkflowAction([id], reload, { saved: '已提醒办理人' });

  const request = detail.data;
  // False until the request is there. The urge button also tests for its absence of rights, but it
  // sits inside the block that needs a request, so it does not flash up during loading.
  const mayHandle = !!request && mayHandleInvoice(request, staffId);
  // Shared by both decision forms, so that cancelling and succeeding work the same way in each.
  const decision = {
    onClose: () => setDeciding(null),
    // Closes the form before reloading, so the user does not look at a finished form during the
    // load. The promise is returned to let the form wait for it.
    onDone() {
      setDeciding(null);
      return reload();
    },
  };

  // The decision forms stand beside the detail sheet, not inside it, and both need a loaded
  // request as well as the matching choice. The notes use their own text as key, so two notes of
  // one request must not be worded the same.
  return (
    <>
      <Sheet visible placement="center" maxHeightRatio={0.94} title="发票详情" onClose={onClose}>
        <View style={invoiceStyles.stack}>
          <QueryState query={detail} />
          {request && (
            <>
              <InvoiceFlows request={request} sellerLabel={sellerLabel} />
              {invoiceHandlingNotes(request).map((note) => (
                <NoticeBox key={note}>
                  <NoticeText>{note}</NoticeText>
                </NoticeBox>
              ))}
              {mayHandle && (
                <View style={invoiceStyles.buttons}>
                  <Button
                    variant="outline"
                    title="驳回"
                    onPress={() => setDeciding('reject')}
                    style={invoiceStyles.fill}
                  />
                  <Button
                    title="确认开票"
                    onPress={() => setDeciding('confirm')}
                    style={invoiceStyles.wider}
                  />
                </View>
              )}
              {!mayHandle && isOpenInvoice(request) && (
                <Button
                  title="提醒处理开票申请"
                  disabled={urge.busy}
                  onPress={() => urge.run(() => financeReportsApi.urgeInvoice(id))}
                />
              )}
              {isOpenInvoice(request) && (
                <Text style={blockStyles.muted}>
                  {mayHandle
                    ? '这张申请指定由你办理。改派和修改开票信息请在网页端办理。'
                    : '开票、驳回、改派和修改开票主体请在网页端办理。'}
                </Text>
              )}
            </>
          )}
          {urge.feedback}
        </View>
      </Sheet>
      {request && deciding === 'confirm' && <ConfirmInvoiceSheet request={request} {...decision} />}
      {request && deciding === 'reject' && <RejectInvoiceSheet request={request} {...decision} />}
    </>
  );
}
