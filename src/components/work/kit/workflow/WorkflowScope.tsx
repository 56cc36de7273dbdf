import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useStoreKey } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

/** Builds its content anew in each work scope, so that no draft or sheet outlives its business or store. */
export function WorkflowScope({ children }: { children: ReactNode }) {
  const scopeKey = useWorkStore(({ businessId, access, portal, workspace, hqStadiumId }) =>
    [businessId, access?.staffId, portal, workspace, hqStadiumId].map((value) => value ?? 'none').join(':'),
  );
  const storeKey = useStoreKey();
  return (
    <View key={`${scopeKey}:${storeKey}`} style={styles.fill}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
});
