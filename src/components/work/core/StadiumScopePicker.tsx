import { Pressable, StyleSheet, Text } from 'react-native';

import { colors, font, HIT_SLOP_SMALL, Icon, radius, spacing } from '@/components/ui';
import { useWorkStore } from '@/lib/session/workStore';
import type { HqScope } from '@/lib/session/workTypes';
import { hqScopeText, scopeDraft, scopeView } from '@/lib/work/core/hqScope';
import { useScopeCatalog } from '@/lib/work/core/useHqScope';
import { useStadiumsLoad } from '@/lib/work/core/useSessionLoads';
import { usePending } from '@/lib/work/kit/usePending';

import { StadiumScopeSheet } from './StadiumScopeSheet';

interface StadiumScopePickerProps {
  value: HqScope;
  onChange: (scope: HqScope) => void;
}

export function StadiumScopePicker({ value, onChange }: StadiumScopePickerProps) {
  const stadiums = useWorkStore((s) => s.stadiums);
  useStadiumsLoad();
  const catalog = useScopeCatalog(true);
  const draft = scopeDraft(value, catalog);
  const pending = usePending(draft);
  const label = hqScopeText(scopeView(value, catalog), stadiums);

  return (
    <>
      <Pressable
        role="button"
        aria-label={`门店范围，当前${label}`}
        hitSlop={HIT_SLOP_SMALL}
        onPress={() => pending.open(draft)}
        style={styles.pill}
      >
        <Icon
          name={value.ids?.length === 1 ? 'storefront-outline' : 'layers-outline'}
          size={14}
          color={colors.primary}
        />
        <Text numberOfLines={1} style={styles.label}>
          {label}
        </Text>
        <Icon name="chevron-down" size={12} color={colors.primary} />
      </Pressable>
      <StadiumScopeSheet pending={pending} catalog={catalog} onChange={onChange} />
    </>
  );
}

const styles = StyleSheet.create({
  pill: {
    height: 30,
    maxWidth: 180,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    paddingHorizontal: 10,
    borderRadius: radius.pill,
    backgroundColor: colors.primarySoft,
  },
  label: { flexShrink: 1, fontSize: font.size.md, fontWeight: font.weight.semibold, color: colors.primary },
});
