/*
 * Takes the payment for one order in the way that the chosen payment type calls for. An offline
 * type is filled in and registered in this sheet, while the other flows open a sheet of their own
 * in its place. Once a registration has been tried, the sheet no longer trusts that the order is
 * unpaid and asks before it closes. What the user enters is shared between the offline fields and
 * the receipt through one entry object.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, ErrorLine, Sheet, showAlert, spacing, textStyles } from '@/components/ui';
import { FieldLabel, bareCents } from '@/components/work/kit';
import { useAction } from '@/lib/load/useAction';
import { deskOrdersChanged } from '@/lib/work/checkout/api';
import { offlineReceipt, usePaymentEntry } from '@/lib/work/checkout/paymentEntry';
import type { OfflineReceipt, PaymentType } from '@/lib/work/checkout/types';

import { OfflineEntry, RemarkField, SellerField } from './OfflineEntry';
import { PayTypeChips } from './PayTypeChips';
import { usePaySheet } from './usePaySheet';

interface CollectSheetProps {
  orderId: number;
  title: string;
  /** In cents. */
  amount: number;
  /** Null while they load. An error hides them. */
  types: readonly PaymentType[] | null;
  error: string;
  onReload: () => void;
  noTypesText: string;
  /** Says what the button of an online type will do. */
  onlineText: string;
  /**
   * Only drops the hint about offline types. It does not filter `types`, so the owner must pass
   * the right ones.
   */
  onlineOnly?: boolean;
  asksSeller?: boolean;
  /**
   * Hands the order id to the offline fields; otherwise they get undefined.
   */
  checksScreenshots?: boolean;
  isPaid?: () => Promise<boolean>;
  /**
   * A rejection is not taken as proof that nothing was registered: the order is checked
   * afterwards. The resolved value is not used.
   */
  register: (
    receipt: OfflineReceipt & { paymentTypeId: number; voucherImages: string[] },
  ) => Promise<unknown>;
  onClose: () => void;
  onPaid: () => void;
}

/** Collects one order by a voucher, a QR code or an offline receipt. Mount it anew for each order. */
export function CollectSheet(props: CollectSheetProps) {
  const { orderId, title, amount, types, error, isPaid, onClose, onPaid } = props;
  // An id and not the type itself, so the type is looked up in the current list. If it is no
  // longer offered, or an error hides the list, `type` is undefined and the main button is
  // disabled.
  const [typeId, setTypeId] = useState<number | null>(null);
  // Set by the first offline attempt and not reset, so every later close checks the order first.
  const [inDoubt, setInDoubt] = useState(false);
  const entry = usePaymentEntry();
  const { busy, run } = useAction();
  const offered = error ? null : types;
  const type = offered?.find(({ id }) => id === typeId);
  const pay = usePaySheet({ orderId, amount, type, isPaid, onPaid });

  function collect() {
    if (!type) return;
    // Only the offline flow goes on from here; the others are left to the pay sheet.
    if (pay.flow !== 'offline') return pay.open();
    const receipt = { ...offlineReceipt(entry, type), paymentTypeId: type.id, voucherImages: entry.images };
    void run({
      async request() {
        // Set before the call, so that it holds however the call ends.
        setInDoubt(true);
        try {
          // The `await` matters: without it a rejection would leave this function past the catch,
          // and the order would not be checked.
          return await props.register(receipt);
        } catch (error) {
          // The money may have been registered all the same, and the sheet must not ask for it again.
          void pay.paidMeanwhile();
          // Passed on so that the run counts as failed; swallowed, it would lead to the
          // "collected" alert.
          throw error;
        }
      },
      announces: deskOrdersChanged,
      onMade: () => void showAlert('已收款', `已登记收款 ${bareCents(amount)} 元`),
      onDone: onPaid,
      onError: '收款失败',
    });
  }

  // The owner takes a closed sheet as unpaid. After an attempt that is not certain, so the order is checked first.
  function close() {
    // A registration or check is still under way, and its result decides how the sheet ends.
    if (busy) return;
    if (!inDoubt) return onClose();
    // If the order turns out paid, onClose is skipped, as it would report the order as unpaid. If
    // the check itself fails, the sheet still closes, so the user is not stuck in it.
    void run({ request: pay.paidMeanwhile, onDone: (paid) => paid || onClose(), onError: onClose });
  }

  // Stands after all hooks, whose order must not vary between renders. This component stays
  // mounted meanwhile, so the chosen type and the entry are still there if the pay sheet goes
  // away.
  if (pay.sheet) return pay.sheet;
  return (
    <Sheet
      visible
      placement="center"
      title="收款"
      maxHeightRatio={0.9}
      onClose={close}
      footer={
        <View style={styles.footer}>
          <Button
            title={pay.openingTitle ?? `确认已收到 ${bareCents(amount)} 元`}
            fullWidth
            disabled={!type}
            loading={busy}
            onPress={collect}
          />
          <Button title="稍后收款" variant="ghost" fullWidth disabled={busy} onPress={close} />
        </View>
      }
    >
      <View style={styles.body}>
        <AmountDue text={`应收 ${bareCents(amount)} 元`} about={title} />
        {!types && !error && <Text style={textStyles.detailMuted}>正在加载收款方式…</Text>}
        {!!error && (
          <>
            <ErrorLine text={error} />
            <Button title="重新加载" variant="outline" size="sm" onPress={props.onReload} />
          </>
        )}
        {offered?.length === 0 && <Text style={textStyles.detailMuted}>{props.noTypesText}</Text>}
        {!!offered?.length && (
          <View style={styles.choice}>
            <FieldLabel text="收款方式" hint={props.onlineOnly ? '' : '（线下方式只登记已经实际收到的钱）'} />
            <PayTypeChips
              types={offered}
              chosenId={typeId}
              disabled={busy}
              onPress={({ id }) => {
                // Pressing the chosen type again clears the choice.
                setTypeId(id === typeId ? null : id);
                // Proof belongs to the type it was entered for and must not be registered under
                // another.
                entry.dropProof();
              }}
            />
          </View>
        )}
        {type && pay.flow === 'offline' && (
          <>
            <OfflineEntry
              entry={entry}
              type={type}
              checkedOrderId={props.checksScreenshots ? orderId : undefined}
              disabled={busy}
            />
            {props.asksSeller && <SellerField entry={entry} type={type} disabled={busy} />}
            <RemarkField
              entry={entry}
              label="收款备注（选填）"
              placeholder="如转账单号、付款人"
              disabled={busy}
            />
          </>
        )}
        {pay.flow === 'qr' && <Text style={textStyles.detailMuted}>{props.onlineText}</Text>}
      </View>
    </Sheet>
  );
}

export function AmountDue({ text, about }: { text: string; about: string }) {
  return (
    <View style={styles.due}>
      <Text style={styles.amount}>{text}</Text>
      <Text numberOfLines={2} style={styles.about}>
        {about}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.md },
  choice: { gap: spacing.sm },
  footer: { gap: spacing.xs },
  due: { gap: spacing.xs, paddingBottom: spacing.xs },
  amount: { ...textStyles.display, textAlign: 'center' },
  about: { ...textStyles.detailMuted, textAlign: 'center' },
});
