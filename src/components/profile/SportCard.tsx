/*
 * Edits one sport of a member: its type, level, years of play and tags, plus two rating rows that
 * appear just for tennis. The values come from the sport prop and each edit goes out as a partial
 * change, so the card keeps no copy. Its only state is which picker is open, and three pickers
 * share that state.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors, IconButton, PickList, SettingGroup, SettingRow, spacing } from '@/components/ui';
import type { MatchSport } from '@/lib/buddy/types';
import { LEVEL_OPTIONS, levelLabel, NTRP_OPTIONS, ntrpLabel } from '@/lib/profile/labels';
import { isTennis, sportChoices, yearsOf } from '@/lib/profile/rules';

import { ChoiceRow, InputRow } from './formRows';

interface SportCardProps {
  sport: MatchSport;
  /** All sports of the member, since no two of them may be the same. */
  sports: readonly MatchSport[];
  /**
   * Finished text that can't be edited here; it is empty while the rating loads.
   */
  rating: string;
  /**
   * Gets just the changed fields; the parent merges them into this sport.
   */
  onChange: (changes: Partial<MatchSport>) => void;
  onRemove: () => void;
}

/**
 * Years of 0 are shown as an empty input, so the placeholder "0" appears and the user needn't
 * delete a digit first; 5 is shown as "5". An empty pick keeps the old level but sets the
 * self-rating to 0. Changing the type sends only id and name, so level, years and tags carry over.
 */
export function SportCard({ sport, sports, rating, onChange, onRemove }: SportCardProps) {
  const [sheet, setSheet] = useState<'sport' | 'level' | 'ntrp' | null>(null);
  // Builds the props that the three pickers have in common. For 'level', visible is true only
  // while the state is 'level', and closing any of them resets the state to null.
  const sheetOf = (kind: typeof sheet) => ({
    visible: sheet === kind,
    maxHeightRatio: 0.6,
    searchable: false,
    onClose: () => setSheet(null),
  });
  // Also used by the type picker to look up the name for a picked id, so the list shown and the
  // list searched are the same.
  const choices = sportChoices(sport, sports);

  return (
    <View role="group" aria-label={sport.sportName}>
      <SettingGroup>
        <View style={styles.head}>
          <ChoiceRow
            label="项目"
            value={sport.sportName}
            placeholder="请选择"
            onPress={() => setSheet('sport')}
          />
          <IconButton
            icon="trash-outline"
            label={`移除${sport.sportName}`}
            size={19}
            color={colors.inkTertiary}
            onPress={onRemove}
          />
        </View>
        <ChoiceRow label="水平" value={levelLabel(sport.level)} onPress={() => setSheet('level')} />
        {isTennis(sport) && (
          <ChoiceRow label="自评分" value={ntrpLabel(sport.ntrpLevel)} onPress={() => setSheet('ntrp')} />
        )}
        {isTennis(sport) && <SettingRow label="比赛评定分" value={rating} />}
        <InputRow
          label="球龄"
          unit="年"
          placeholder="0"
          keyboardType="number-pad"
          maxLength={2}
          value={String(sport.yearsPlaying || '')}
          onChangeText={(typed) => onChange({ yearsPlaying: yearsOf(typed) })}
        />
        <InputRow
          label="标签"
          placeholder="例如：双打,稳定,可补位"
          maxLength={40}
          value={sport.tags}
          onChangeText={(tags) => onChange({ tags })}
        />
      </SettingGroup>

      <PickList
        {...sheetOf('sport')}
        title="选择项目"
        options={choices}
        value={sport.sportTypeId}
        onPick={(id) => {
          // The id and name are sent together, so the stored name can't belong to another type. A
          // null or unknown id finds nothing and leaves the sport as it was.
          const picked = choices.find(({ value }) => value === id);
          if (picked) onChange({ sportTypeId: picked.value, sportName: picked.label });
        }}
      />
      <PickList
        {...sheetOf('level')}
        title="选择水平"
        options={LEVEL_OPTIONS}
        value={sport.level}
        onPick={(level) => onChange({ level: level ?? sport.level })}
      />
      <PickList
        {...sheetOf('ntrp')}
        title="选择自评分（NTRP）"
        options={NTRP_OPTIONS}
        value={sport.ntrpLevel}
        onPick={(tenths) => onChange({ ntrpLevel: tenths ?? 0 })}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', paddingRight: spacing.sm },
});
