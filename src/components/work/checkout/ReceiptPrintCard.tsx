/*
 * Prints an order's receipt on a printer that staff choose from chips, and remembers that choice
 * on the device for each business and store. The chosen id, if there is one, and the loaded list
 * together decide the printer. The button and the page's automatic print then share one `print`,
 * the second through a ref that the page calls after payment.
 */
import { useEffect, useImperativeHandle, useState, type RefObject } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Block, Button, Chip, showAlert, spacing, textStyles } from '@/components/ui';
import { storage } from '@/lib/device/storage';
import { useAction } from '@/lib/load/useAction';
import { orderReceiptApi } from '@/lib/work/checkout/orderReceiptApi';
import {
  defaultReceiptPrinter,
  parseRememberedPrinter,
  receiptPrinterStorageKey,
  receiptPrintNotice,
  type ReceiptKind,
} from '@/lib/work/checkout/receipts';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

/** Prints on the chosen printer, if there is one, and shows a message only if that fails. */
export type AutoPrint = () => void;

interface ReceiptPrintCardProps {
  kind: ReceiptKind;
  id: number;
  /** The order's store, for which the choice of printer is remembered. */
  stadiumId?: number | null;
  pending?: boolean;
  /** Filled while the card is shown; the page calls it once it has collected the payment. */
  autoPrintRef?: RefObject<AutoPrint | null>;
}

/** Draws nothing for a store without printers. */
export function ReceiptPrintCard({ kind, id, stadiumId, pending, autoPrintRef }: ReceiptPrintCardProps) {
  const { data: printers } = useWorkQuery(orderReceiptApi.printers, [kind, id], {
    enabled: id > 0,
    cached: true,
  });
  const [chosenId, choose] = useRememberedPrinter(stadiumId);
  const printerId = defaultReceiptPrinter(printers, chosenId);
  const action = useAction();

  // Does nothing without a printer. `silent` drops only the notice about the reply, so a request
  // that fails is still reported after an automatic print.
  function print({ silent }: { silent: boolean }) {
    if (printerId === null) return;
    void action.run({
      request: () => orderReceiptApi.print(kind, id, printerId),
      onMade(reply) {
        const { title, text } = receiptPrintNotice(reply);
        if (!silent) void showAlert(title, text);
      },
      onError: '小票没有打印出来',
    });
  }
  // Has no dependency list, so each render refills the ref and the page calls a `print` with the
  // current printer and order. The outer function makes the handle, and the inner one is the
  // handle. It stands above the early return because hooks must run on every render.
  useImperativeHandle(autoPrintRef, () => () => print({ silent: true }));

  if (!printers?.length) return null;
  return (
    <Block
      title="打印小票"
      aside={
        printerId === null ? (
          <Text style={textStyles.detailFaint}>请选择小票打印机</Text>
        ) : (
          <Button
            title="打印"
            variant="outline"
            size="sm"
            loading={action.busy}
            onPress={() => print({ silent: false })}
          />
        )
      }
    >
      <View style={styles.chips}>
        {printers.map((printer) => (
          <Chip
            key={printer.id}
            label={printer.name}
            selected={printer.id === printerId}
            onPress={() => choose(printer.id === printerId ? null : printer.id)}
          />
        ))}
      </View>
      {printerId !== null && pending && (
        <Text style={textStyles.captionFaint}>如果您选择了小票打印机，支付成功后会自动打印小票</Text>
      )}
    </Block>
  );
}

/** A choice made on this card is kept, even if the remembered one is read later. */
function useRememberedPrinter(stadiumId?: number | null) {
  // Null without a store. A choice then works while the card is mounted but is not stored.
  const key = useWorkStore((s) => (stadiumId ? receiptPrinterStorageKey(s.businessId, stadiumId) : null));
  const [remembered, setRemembered] = useState<{ key: string; id: number | null } | null>(null);
  // Both states carry the key they belong to, so after a change of store the old store's choice no
  // longer matches.
  const [picked, setPicked] = useState<{ key: string | null; id: number | null } | null>(null);

  useEffect(() => {
    if (key) void storage.getText(key).then((id) => setRemembered({ key, id: parseRememberedPrinter(id) }));
  }, [key]);

  function choose(id: number | null) {
    setPicked({ key, id });
    // Deselecting removes the entry, so the next visit finds no remembered printer.
    if (key) void (id === null ? storage.remove(key) : storage.setText(key, String(id)));
  }
  // The pick comes first, and a pick of null counts too. With 7 remembered and then deselected,
  // `picked` is `{ key, id: null }`, which matches before `remembered`, so the result is null and
  // not 7.
  return [[picked, remembered].find((choice) => choice?.key === key)?.id ?? null, choose] as const;
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
