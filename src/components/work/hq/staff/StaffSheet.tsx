import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, Sheet, spacing } from '@/components/ui';

interface StaffSheetProps {
  title: string;
  saving: boolean;
  disabled: boolean;
  onSave: () => void;
  onClose: () => void;
  children: ReactNode;
}

/**
 * The frame of the account and the permission sheet. It stays open while a save runs, so that its answer can be shown.
 */
export function StaffSheet({ title, saving, disabled, onSave, onClose, children }: StaffSheetProps) {
  return (
    <Sheet
      visible
      placement="center"
      maxHeightRatio={0.9}
      title={title}
      sending={saving}
      onClose={onClose}
      footer={<Button fullWidth title="保存配置" loading={saving} disabled={disabled} onPress={onSave} />}
    >
      <View style={styles.body}>{children}</View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.md },
});
