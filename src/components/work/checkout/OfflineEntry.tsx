import { StyleSheet, View } from 'react-native';

import { spacing } from '@/components/ui';
import { InputField } from '@/components/work/kit';
import { needsTxnNo } from '@/lib/work/checkout/channels';
import type { PaymentEntry } from '@/lib/work/checkout/paymentEntry';
import type { PaymentType } from '@/lib/work/checkout/types';

import { OfflineSellerRow } from './OfflineSellerRow';
import { VoucherUploader } from './VoucherUploader';

interface OfflineEntryProps {
  entry: PaymentEntry;
  type?: PaymentType | null;
  /** The order against which the model checks the screenshots; without one it does not. */
  checkedOrderId?: number;
  screenshotRequired?: boolean;
  /** Offers the receiving company, for the channels that name one. */
  asksSeller?: boolean;
  /** Asks for the serial number, for the channels that have one, with this placeholder. */
  serialPlaceholder?: string;
  disabled?: boolean;
}

/** The details of money that came in outside the app. `offlineReceipt` turns them into the request's body. */
export function OfflineEntry(props: OfflineEntryProps) {
  const { entry, type, checkedOrderId, screenshotRequired, asksSeller, serialPlaceholder, disabled } = props;
  return (
    <View style={styles.entry}>
      {asksSeller && <SellerField entry={entry} type={type} disabled={disabled} />}
      {!!serialPlaceholder && needsTxnNo(type?.channel) && (
        <SerialField entry={entry} placeholder={serialPlaceholder} disabled={disabled} />
      )}
      <VoucherUploader
        value={entry.images}
        orderId={checkedOrderId}
        paymentTypeId={type?.id}
        required={screenshotRequired}
        onChange={(images) => entry.change({ images })}
      />
    </View>
  );
}

export function SellerField({
  entry,
  type,
  disabled,
}: Pick<OfflineEntryProps, 'entry' | 'type' | 'disabled'>) {
  return (
    <OfflineSellerRow
      channel={type?.channel}
      value={entry.sellerId}
      disabled={disabled}
      onChange={(sellerId) => entry.change({ sellerId })}
    />
  );
}

interface RemarkFieldProps {
  entry: PaymentEntry;
  label?: string;
  placeholder: string;
  disabled?: boolean;
}

export function SerialField({ entry, placeholder, disabled }: Omit<RemarkFieldProps, 'label'>) {
  return (
    <InputField
      label="流水号"
      accessibilityLabel="交易流水号"
      maxLength={64}
      placeholder={placeholder}
      editable={!disabled}
      value={entry.serial}
      onChangeText={(serial) => entry.change({ serial })}
    />
  );
}

export function RemarkField({ entry, label = '支付备注', placeholder, disabled }: RemarkFieldProps) {
  return (
    <InputField
      label={label}
      maxLength={255}
      placeholder={placeholder}
      editable={!disabled}
      value={entry.remark}
      onChangeText={(remark) => entry.change({ remark })}
    />
  );
}

const styles = StyleSheet.create({
  entry: { gap: spacing.md },
});
