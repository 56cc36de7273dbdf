import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useWorkStore } from '@/lib/workSession/workStore';

/** Outside the store portal, a store is filled in when a picker first loads them. That is no switch. */
function useStoreKey() {
  const stadiumId = useWorkStore((s) => s.stadiumId);
  const atStore = useWorkStore((s) => s.portal === 'store');
  const [first, setFirst] = useState(stadiumId);
  if (first === null && stadiumId !== null) setFirst(stadiumId);
  return !atStore && stadiumId === (first ?? stadiumId) ? 'first' : stadiumId;
}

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
