import { StyleSheet, View } from 'react-native';

import { spacing } from '@/components/ui';
import { InputField } from '@/components/work/kit';
import { needsTxnNo } from '@/lib/work/checkout/channels';
import type { Tender } from '@/lib/work/checkout/tender';
import type { PaymentType } from '@/lib/work/checkout/types';

import { OfflineSellerRow } from './OfflineSellerRow';
import { VoucherUploader } from './VoucherUploader';

interface OfflineEntryProps {
  tender: Tender;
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

/** What goes with money that has come in outside the app. `offlineReceipt` makes the request's body of it. */
export function OfflineEntry(props: OfflineEntryProps) {
  const { tender, type, checkedOrderId, screenshotRequired, asksSeller, serialPlaceholder, disabled } = props;
  return (
    <View style={styles.entry}>
      {asksSeller && <SellerField tender={tender} type={type} disabled={disabled} />}
      {!!serialPlaceholder && needsTxnNo(type?.channel) && (
        <SerialField tender={tender} placeholder={serialPlaceholder} disabled={disabled} />
      )}
      <VoucherUploader
        value={tender.images}
        orderId={checkedOrderId}
        paymentTypeId={type?.id}
        required={screenshotRequired}
        onChange={(images) => tender.change({ images })}
      />
    </View>
  );
}

export function SellerField({
  tender,
  type,
  disabled,
}: Pick<OfflineEntryProps, 'tender' | 'type' | 'disabled'>) {
  return (
    <OfflineSellerRow
      channel={type?.channel}
      value={tender.sellerId}
      disabled={disabled}
      onChange={(sellerId) => tender.change({ sellerId })}
    />
  );
}

interface RemarkFieldProps {
  tender: Tender;
  label?: string;
  placeholder: string;
  disabled?: boolean;
}

export function SerialField({ tender, placeholder, disabled }: Omit<RemarkFieldProps, 'label'>) {
  return (
    <InputField
      label="流水号"
      accessibilityLabel="交易流水号"
      maxLength={64}
      placeholder={placeholder}
      editable={!disabled}
      value={tender.serial}
      onChangeText={(serial) => tender.change({ serial })}
    />
  );
}

export function RemarkField({ tender, label = '支付备注', placeholder, disabled }: RemarkFieldProps) {
  return (
    <InputField
      label={label}
      maxLength={255}
      placeholder={placeholder}
      editable={!disabled}
      value={tender.remark}
      onChangeText={(remark) => tender.change({ remark })}
    />
  );
}

const styles = StyleSheet.create({
  entry: { gap: spacing.md },
});
