/*
 * Edits the users of an extension, one row per user with a staff picker and a weight. The list is
 * controlled: it keeps no state, and adding, changing or deleting a row hands a new array to
 * onChange. The parent must pass that array back as value for the edit to show.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, spacing, TextField, textStyles } from '@/components/ui';
import { Hint, OptionPickRow, type LabeledOption } from '@/components/work/kit';
import type { ExtensionUserRow } from '@/lib/work/calls/forms';

interface CallUserListProps {
  value: readonly ExtensionUserRow[];
  onChange: (users: ExtensionUserRow[]) => void;
  staff: readonly LabeledOption<number>[];
}

export function CallUserList({ value, onChange, staff }: CallUserListProps) {
  // Copies the row at index with the new fields and keeps the other row objects as they are.
  // Deletion relies on this, because it finds its row by object identity: two rows with the same
  // user and weight are still told apart.
  const change = (index: number, fields: Partial<ExtensionUserRow>) =>
    onChange(value.map((row, at) => (at === index ? { ...row, ...fields } : row)));

  return (
    <View style={styles.list}>
      {value.map((row, index) => {
        // Numbered from the position, so after the first of three rows is deleted, the old second
        // row is called 用户 1. The weight stays the typed text, at most two characters; nothing
        // here turns it into a number.
        const name = `用户 ${index + 1}`;
        return (
          <View key={index} style={styles.row}>
            <View style={styles.user}>
              <OptionPickRow
                label={name}
                kind="staff"
                options={staff}
                value={row.userId}
                onChange={(userId) => change(index, { userId })}
              />
            </View>
            <View style={styles.weight}>
              <TextField
                aria-label={`${name} 的权重`}
                placeholder="权重"
                inputMode="numeric"
                maxLength={2}
                value={row.weights}
                onChangeText={(typed) => change(index, { weights: typed })}
              />
            </View>
            <Button
              title="删除"
              accessibilityLabel={`删除${name}`}
              variant="ghost"
              size="sm"
              onPress={() => onChange(value.filter((other) => other !== row))}
              style={styles.centred}
            />
          </View>
        );
      })}
      {value.length > 0 && <Hint lines={1}>权重：数字越大接到的电话越多</Hint>}
      <View style={styles.row}>
        {value.length === 0 && <Text style={textStyles.detailFaint}>暂无数据，请先</Text>}
        <Button
          title="添加"
          icon="add"
          variant="outline"
          size="sm"
          onPress={() => onChange([...value, { userId: null, weights: '' }])}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: spacing.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  user: { flex: 1 },
  weight: { width: 68 },
  centred: { alignSelf: 'center' },
});
