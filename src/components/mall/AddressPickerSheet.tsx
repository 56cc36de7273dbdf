import { router } from 'expo-router';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { Button, colors, Icon, IconButton, LoadFace, Sheet, spacing } from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';
import { listAddresses } from '@/lib/mall/api';
import type { DeliveryAddress } from '@/lib/mall/types';
import { setHandoff } from '@/lib/navigation/handoff';

import { AddressLines } from './AddressLines';

interface ListProps {
  stadiumId: number;
  onSelect: (address: DeliveryAddress) => void;
  onLoaded: (addresses: DeliveryAddress[]) => void;
}

interface Props extends ListProps {
  visible: boolean;
  onClose: () => void;
}

export function AddressPickerSheet({ visible, onClose, ...list }: Props) {
  const add = () => router.push(`/mall/address-edit?sid=${list.stadiumId}`);
  return (
    <Sheet
      visible={visible}
      onClose={onClose}
      title="选择收货地址"
      maxHeightRatio={0.7}
      footer={<Button fullWidth icon="add" title="新增收货地址" onPress={add} />}
    >
      <AddressList {...list} />
    </Sheet>
  );
}

/** A sheet builds its body anew for every showing, so the list is always a fresh one. */
function AddressList({ stadiumId, onSelect, onLoaded }: ListProps) {
  const load = useLoad(() => listAddresses(stadiumId), [stadiumId], { onLoaded });

  // Name, phone and address stay out of the URL, which a browser shows and remembers.
  function edit(address: DeliveryAddress) {
    setHandoff(`address:${address.addressId}`, address);
    router.push(`/mall/address-edit?sid=${stadiumId}&id=${address.addressId}`);
  }

  return (
    <LoadFace load={load} empty={{ icon: 'location-outline', title: '还没有收货地址，点下方新增' }}>
      {(addresses) => (
        <ScrollView nestedScrollEnabled style={styles.list}>
          {addresses.map((address, index) => (
            <View key={address.addressId} style={[styles.row, index > 0 && styles.divided]}>
              <Pressable role="button" onPress={() => onSelect(address)} style={styles.choice}>
                <Icon name="location-outline" color={colors.primary} />
                <AddressLines address={address} />
              </Pressable>
              <IconButton
                icon="create-outline"
                label="编辑地址"
                size={20}
                color={colors.inkTertiary}
                onPress={() => edit(address)}
              />
            </View>
          ))}
        </ScrollView>
      )}
    </LoadFace>
  );
}

const styles = StyleSheet.create({
  list: { maxHeight: 360 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  choice: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingVertical: 14 },
});
