/*
 * Lets an athlete choose the areas where they play, by chips or by typing a name. The chosen list
 * belongs to the owner and each change hands over a whole new list; only the text being typed is
 * kept here.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Chip, spacing, TextAction, TextField, textStyles } from '@/components/ui';
import { MAX_AREAS, withArea } from '@/lib/athlete/rules';

interface AreaPickerProps {
  choices: readonly string[];
  chosen: string[];
  busy: boolean;
  onChange: (areas: string[]) => void;
}

export function AreaPicker({ choices, chosen, busy, onChange }: AreaPickerProps) {
  const [typed, setTyped] = useState('');
  // At the limit, unchosen chips and the add button are disabled, but chosen chips still work, so
  // that one area can be swapped for another. The label spells out the number, so it has to change
  // along with MAX_AREAS.
  const full = chosen.length >= MAX_AREAS;

  // The button is disabled for blank text, so add always gets a name. A typed area shows as a chip
  // only once the owner includes it in choices.
  function add() {
    onChange(withArea(chosen, typed.trim()));
    setTyped('');
  }

  return (
    <View style={styles.picker}>
      <Text style={textStyles.body}>活动区域（可多选，最多 8 个）</Text>
      {choices.length > 0 && (
        <View style={styles.chips}>
          {choices.map((area) => {
            const selected = chosen.includes(area);
            return (
              <Chip
                key={area}
                checkbox
                size="sm"
                label={area}
                selected={selected}
                disabled={busy || (full && !selected)}
                onPress={() =>
                  onChange(selected ? chosen.filter((other) => other !== area) : withArea(chosen, area))
                }
              />
            );
          })}
        </View>
      )}
      <TextField
        aria-label="添加活动区域"
        placeholder="其他区县或常打球的区域"
        maxLength={20}
        value={typed}
        onChangeText={setTyped}
        style={textStyles.body}
        right={<TextAction label="添加" disabled={busy || full || !typed.trim()} onPress={add} />}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  picker: { gap: spacing.md, padding: spacing.lg },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
