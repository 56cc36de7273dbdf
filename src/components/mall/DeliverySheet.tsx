import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import {
  Button,
  Chip,
  colors,
  Icon,
  Loading,
  radius,
  RetryLine,
  Sheet,
  showAlert,
  spacing,
  textStyles,
} from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';
import { DELIVERY_TYPE, expressTo, pickupAt } from '@/lib/mall/rules';
import type { DeliveryAddress, Price } from '@/lib/mall/types';
import type { Redemption } from '@/lib/mall/useRedemption';
import { getBusinessStores } from '@/lib/training/api';

import { AddressLines } from './AddressLines';
import { AddressPickerSheet } from './AddressPickerSheet';
import { PriceText } from './PriceText';

const WAYS = [
  { type: DELIVERY_TYPE.pickup, label: '到店自提' },
  { type: DELIVERY_TYPE.express, label: '快递配送' },
];

interface Props {
  title: string;
  what: string;
  price: Price;
  redemption: Redemption;
}

/** Asks how physical goods reach the member, and redeems them. The answers are kept until the screen is closed. */
export function DeliverySheet({ title, what, price, redemption }: Props) {
  const { stadiumId, busy, choosingDelivery, setChoosingDelivery, doRedeem } = redemption;
  const stores = useLoad(() => getBusinessStores(stadiumId), [stadiumId]);
  const [type, setType] = useState<number>(DELIVERY_TYPE.pickup);
  const [pickupStoreId, setPickupStoreId] = useState(stadiumId);
  const [address, setAddress] = useState<DeliveryAddress>();
  const [picking, setPicking] = useState(false);
  const express = type === DELIVERY_TYPE.express;

  function onConfirmPhysical() {
    if (express && address) doRedeem(expressTo(address));
    else if (express) setPicking(true);
    else if (pickupStoreId) doRedeem(pickupAt(pickupStoreId, stores.data ?? []));
    else void showAlert('提示', '请选择自提门店');
  }

  function choose(chosen: DeliveryAddress) {
    setAddress(chosen);
    setPicking(false);
  }

  const followEdits = (listed: DeliveryAddress[]) =>
    setAddress((chosen) => listed.find(({ addressId }) => addressId === chosen?.addressId) ?? chosen);

  return (
    <>
      <Sheet
        visible={choosingDelivery}
        onClose={() => setChoosingDelivery(false)}
        title={title}
        placement="center"
        maxHeightRatio={0.6}
        footer={<Button title={title} loading={busy} onPress={onConfirmPhysical} />}
      >
        <View style={styles.goods}>
          <Text style={textStyles.subtitle}>{what}</Text>
          <PriceText value={price} />
        </View>
        <Text style={styles.label}>配送方式</Text>
        <View style={styles.chips}>
          {WAYS.map((way) => (
            <Chip
              key={way.type}
              label={way.label}
              selected={way.type === type}
              onPress={() => setType(way.type)}
            />
          ))}
        </View>
        {express ? (
          <AddressRow address={address} onPress={() => setPicking(true)} />
        ) : (
          <>
            <Text style={[styles.label, styles.below]}>自提门店</Text>
            {stores.loading && <Loading />}
            {!stores.data && !!stores.error && <RetryLine error={stores.error} onRetry={stores.reload} />}
            <View style={styles.chips}>
              {stores.data?.length === 0 && <Text style={textStyles.detailFaint}>暂无可自提门店</Text>}
              {stores.data?.map((store) => (
                <Chip
                  key={store.stadiumId}
                  size="sm"
                  label={store.stadiumName}
                  selected={store.stadiumId === pickupStoreId}
                  onPress={() => setPickupStoreId(store.stadiumId)}
                />
              ))}
            </View>
          </>
        )}
      </Sheet>
      <AddressPickerSheet
        visible={picking}
        stadiumId={stadiumId}
        onClose={() => setPicking(false)}
        onSelect={choose}
        onLoaded={followEdits}
      />
    </>
  );
}

function AddressRow({ address, onPress }: { address?: DeliveryAddress; onPress: () => void }) {
  return (
    <Pressable role="button" onPress={onPress} style={[styles.address, styles.below]}>
      <Icon name="location-outline" color={colors.primary} />
      {address ? <AddressLines brief address={address} /> : <Text style={styles.prompt}>选择收货地址</Text>}
      <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  label: { ...textStyles.label, marginBottom: spacing.sm, color: colors.inkSecondary },
  goods: { gap: spacing.xs, marginBottom: spacing.lg },
  below: { marginTop: spacing.lg },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  address: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.bg,
  },
  prompt: { ...textStyles.bodyMuted, flex: 1 },
});
