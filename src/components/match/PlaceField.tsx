/*
 * Shows the chosen place, or a placeholder, in a card that opens a sheet for picking one. The
 * choice belongs to the parent: it comes in as `place` and leaves through `onChange`, while the
 * only local state is whether the sheet is open. A null can come from the close icon or from the
 * sheet, and neither way gets one through when the place is required.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';

import { PostLocationSheet } from '@/components/location/PostLocationSheet';
import { Card, colors, Icon, IconButton, spacing, textStyles } from '@/components/ui';
import type { PostLocation } from '@/lib/location/types';

interface PlaceFieldProps {
  place: PostLocation | null;
  placeholder: string;
  /** A place that is required can be replaced, but not removed. */
  required?: boolean;
  onChange: (place: PostLocation | null) => void;
}

export function PlaceField({ place, placeholder, required = false, onChange }: PlaceFieldProps) {
  const [picking, setPicking] = useState(false);
  // When this holds, a clear button takes the spot of the chevron. It sits beside the opener, not
  // inside it, so that clearing does not also open the sheet.
  const clearable = !!place && !required;
  return (
    <Card style={styles.field}>
      <Pressable role="button" onPress={() => setPicking(true)} style={styles.opener}>
        <Icon name="location-outline" size={18} color={colors.primary} />
        <Text numberOfLines={1} style={[place ? textStyles.body : textStyles.detailFaint, styles.name]}>
          {place?.name ?? placeholder}
        </Text>
        {!clearable && <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />}
      </Pressable>
      {clearable && (
        <IconButton
          icon="close-circle"
          label="清除位置"
          size={18}
          color={colors.inkTertiary}
          onPress={() => onChange(null)}
        />
      )}
      <PostLocationSheet
        visible={picking}
        onClose={() => setPicking(false)}
        onSelect={(picked) => (picked || !required) && onChange(picked)}
      />
    </Card>
  );
}

const styles = StyleSheet.create({
  field: { flexDirection: 'row', alignItems: 'center' },
  opener: {
    flex: 1,
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: 14,
  },
  name: { flex: 1 },
});
