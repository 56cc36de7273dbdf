import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useStoreKey } from '@/lib/workSession/useWorkScope';
import { selectActiveAccount, useWorkStore } from '@/lib/workSession/workStore';

/**
 * Builds its content anew in each work scope, so that no draft or sheet outlives its business or store.
 * What arrives late, such as the rights, must not be part of the scope: it would take away what was typed meanwhile.
 */
export function WorkflowScope({ children }: { children: ReactNode }) {
  const scopeKey = useWorkStore((s) =>
    [s.businessId, selectActiveAccount(s)?.staffId, s.portal, s.workspace, s.hqStadiumId].join(':'),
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
