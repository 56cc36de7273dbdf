import { Suspense, useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';

import { colors, Icon, spacing, textStyles } from '@/components/ui';
import { fetchAhead } from '@/lib/device/fetchAhead';
import { joined } from '@/lib/format/text';
import { lazyPart } from '@/lib/load/lazyPart';
import { useLocationLabel } from '@/lib/location/store';

// This row is on the first screen; the picker and its region data are not.
const CityPickerSheet = lazyPart(
  async () => (await import('@/components/location/CityPickerSheet')).CityPickerSheet,
);

/** Where the member is searching; a press picks another place. */
export function AILocationHeader({ note }: { note?: string }) {
  const { text } = useLocationLabel();
  const [picker, setPicker] = useState<'unused' | 'open' | 'closed'>('unused');
  useEffect(() => fetchAhead([CityPickerSheet.preload]), []);
  return (
    <>
      <Pressable
        role="button"
        aria-label={joined([`切换位置，当前${text}`, note], '，')}
        onPress={() => setPicker('open')}
        style={styles.row}
      >
        <Icon name="location" size={16} color={colors.primary} />
        <Text numberOfLines={1} style={styles.label}>
          {text}
        </Text>
        <Icon name="chevron-down" size={14} color={colors.inkTertiary} />
        {!!note && <Text style={styles.note}>{note}</Text>}
      </Pressable>
      {picker !== 'unused' && (
        <Suspense>
          <CityPickerSheet visible={picker === 'open'} onClose={() => setPicker('closed')} />
        </Suspense>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    paddingHorizontal: spacing.lg,
  },
  label: { ...textStyles.title, flexShrink: 1 },
  note: { ...textStyles.captionFaint, flexShrink: 0, marginLeft: spacing.xs },
});
