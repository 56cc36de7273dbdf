import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useWorkStore } from '@/lib/workSession/workStore';

/** Builds its content anew in each work scope, so that no draft or sheet outlives its business or store. */
export function WorkflowScope({ children }: { children: ReactNode }) {
  const scopeKey = useWorkStore(({ businessId, access, portal, workspace, stadiumId, hqStadiumId }) =>
    [businessId, access?.staffId, portal, workspace, stadiumId, hqStadiumId]
      .map((value) => value ?? 'none')
      .join(':'),
  );
  return (
    <View key={scopeKey} style={styles.fill}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
});
