/*
 * Lists the stores at which the signed-in member can check in and opens a QR code for the one
 * tapped. The loaded stores pass through `LoadFace`, which calls the render function with them. A
 * tap keeps the whole store together with a visible flag, and the modal takes its id and title
 * from that kept store, while closing it clears the flag alone.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { CheckinQrModal } from '@/components/checkin/CheckinQrModal';
import { withSignIn } from '@/components/session/withSignIn';
import {
  AppHeader,
  Card,
  colors,
  Icon,
  LoadFace,
  radius,
  Screen,
  spacing,
  textStyles,
} from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';
import { getMyTrainingStores } from '@/lib/training/api';
import type { TrainingStore } from '@/lib/training/types';

/**
 * Used by both the page header and the sign-in wrapper, so the two carry the same wording.
 */
const TITLE = '会员到店码';

function MemberCheckinScreen() {
  const load = useLoad(getMyTrainingStores, []);
  // The store is kept after the modal closes, so that its name stays while the modal fades.
  const [shown, setShown] = useState<{ store: TrainingStore; visible: boolean } | null>(null);

  return (
    <Screen scroll header={<AppHeader title={TITLE} back />}>
      <LoadFace
        load={load}
        empty={{ icon: 'qr-code-outline', title: '暂无可用门店', text: '购买门店会员卡后即可使用到店码' }}
      >
        {(stores) => (
          <>
            <Text style={textStyles.detailMuted}>选择门店出示到店码，对准门口签到设备即可核销入场</Text>
            {stores.map((store) => (
              <StoreRow
                key={store.stadiumId}
                store={store}
                onPress={() => setShown({ store, visible: true })}
              />
            ))}
          </>
        )}
      </LoadFace>
      {shown && (
        <CheckinQrModal
          visible={shown.visible}
          kind="member"
          stadiumId={shown.store.stadiumId}
          title={shown.store.stadiumName}
          onClose={() => setShown({ ...shown, visible: false })}
        />
      )}
    </Screen>
  );
}

export default withSignIn(TITLE, MemberCheckinScreen);

/**
 * `!!` turns an empty business name into `false`. A bare empty string would otherwise become a
 * child of the `View`, and React Native accepts strings only inside `Text`.
 */
function StoreRow({ store, onPress }: { store: TrainingStore; onPress: () => void }) {
  return (
    <Card padded role="button" onPress={onPress} style={styles.row}>
      <View style={styles.names}>
        <Text style={textStyles.title}>{store.stadiumName}</Text>
        {!!store.businessName && <Text style={textStyles.detailMuted}>{store.businessName}</Text>}
      </View>
      <View style={styles.tile}>
        <Icon name="qr-code-outline" size={24} color={colors.primary} />
      </View>
    </Card>
  );
}

/**
 * `flex: 1` on the names takes up the spare width, which holds the icon tile at the far edge and
 * makes a long name wrap instead of pushing it out.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  names: { flex: 1, gap: spacing.xs },
  tile: { padding: 10, borderRadius: radius.md, backgroundColor: colors.primarySoft },
});
