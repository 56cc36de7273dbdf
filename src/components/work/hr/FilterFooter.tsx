import { View } from 'react-native';

import { Button } from '@/components/ui';

import { sheetStyles } from './sheetStyles';

/** The footer of a sheet whose choices take effect at once. */
export function FilterFooter({ onReset, onDone }: { onReset: () => void; onDone: () => void }) {
  return (
    <View style={sheetStyles.pair}>
      <Button title="重置" variant="outline" style={sheetStyles.fill} onPress={onReset} />
      <Button title="完成" style={sheetStyles.fill} onPress={onDone} />
    </View>
  );
}
