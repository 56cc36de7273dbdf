import { useState } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';

import { colors, Icon, Sheet, spacing, textStyles } from '@/components/ui';
import { Pill } from '@/components/work/kit';
import { roleLabel } from '@/lib/workSession/workspaces';
import { selectActiveAccount, useWorkStore } from '@/lib/workSession/workStore';

import { SwitcherRow } from './SwitcherRow';

export function BusinessSwitcher() {
  const accounts = useWorkStore((s) => s.accounts);
  const active = useWorkStore(selectActiveAccount);
  const selectBusiness = useWorkStore((s) => s.selectBusiness);
  const [visible, setVisible] = useState(false);
  if (!active) return null;

  const close = () => setVisible(false);
  const choose = (businessId: number) => selectBusiness(businessId).then(close, () => {});

  return (
    <>
      <Pressable
        role="button"
        aria-label={`切换商户，当前${active.businessName}`}
        disabled={accounts.length < 2}
        onPress={() => setVisible(true)}
        style={styles.row}
      >
        <Text numberOfLines={1} style={styles.name}>
          {active.businessName}
        </Text>
        <Pill text={roleLabel(active.role)} tint={colors.primary} />
        {accounts.length > 1 && (
          <Icon name="swap-horizontal" size={18} color={colors.inkSecondary} style={styles.swap} />
        )}
      </Pressable>
      <Sheet visible={visible} title="切换商户" onClose={close}>
        {accounts.map(({ businessId, businessName, role }) => (
          <SwitcherRow
            key={businessId}
            label={businessName}
            hint={roleLabel(role)}
            active={businessId === active.businessId}
            onPress={() => choose(businessId)}
          />
        ))}
      </Sheet>
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, padding: 14 },
  name: { ...textStyles.title, flexShrink: 1 },
  swap: { marginLeft: 'auto' },
});
