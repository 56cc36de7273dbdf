/*
 * Edits the nickname, gender, birthday and city of a draft that the parent owns. Each edit leaves
 * through onChange with just the fields that changed, and the new value shows once the parent
 * passes an updated draft. Nothing is saved here; the only local state is which sheet is open.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Chip, PickList, SettingGroup, Sheet, spacing } from '@/components/ui';
import { CITIES, shortCityName } from '@/lib/location/cities';
import { PROFILE_GENDER_OPTIONS } from '@/lib/profile/labels';
import type { ProfileChanges } from '@/lib/session/user';

import { BirthdayPicker } from './BirthdayPicker';
import { ChoiceRow, InputRow } from './formRows';

interface BasicsCardProps {
  draft: Required<ProfileChanges>;
  /**
   * Receives a partial edit such as { nickname }, so the receiver has to merge it into the draft,
   * not replace the draft with it.
   */
  onChange: (changes: ProfileChanges) => void;
}

export function BasicsCard({ draft, onChange }: BasicsCardProps) {
  // One value instead of three flags, so two sheets can't be open together.
  const [sheet, setSheet] = useState<'gender' | 'birthday' | 'city' | null>(null);
  const close = () => setSheet(null);
  // Gender 0 becomes an empty string so that the row shows its placeholder "保密". Other values are
  // used as positions in the options, so the order of that list has to match the gender numbers. A
  // number outside the list gives undefined, which the row also turns into an empty string.
  const toldGender = draft.gender === 0 ? '' : PROFILE_GENDER_OPTIONS[draft.gender]?.label;

  return (
    <>
      <SettingGroup>
        <InputRow
          label="昵称"
          placeholder="请输入昵称"
          maxLength={16}
          returnKeyType="done"
          value={draft.nickname}
          onChangeText={(nickname) => onChange({ nickname })}
        />
        <ChoiceRow
          label="性别"
          value={toldGender ?? ''}
          placeholder="保密"
          onPress={() => setSheet('gender')}
        />
        <ChoiceRow
          label="生日"
          value={draft.birthday}
          placeholder="选择生日"
          onPress={() => setSheet('birthday')}
        />
        <ChoiceRow label="城市" value={draft.city} placeholder="选择城市" onPress={() => setSheet('city')} />
      </SettingGroup>

      <PickList
        visible={sheet === 'gender'}
        title="选择性别"
        maxHeightRatio={0.5}
        options={PROFILE_GENDER_OPTIONS}
        value={draft.gender}
        onPick={(gender) => onChange({ gender: gender ?? 0 })}
        onClose={close}
      />
      <BirthdayPicker
        visible={sheet === 'birthday'}
        value={draft.birthday}
        earliestYear={1950}
        onConfirm={(birthday) => onChange({ birthday })}
        onClose={close}
      />
      <Sheet visible={sheet === 'city'} title="选择城市" maxHeightRatio={0.7} onClose={close}>
        <View style={styles.cities}>
          {CITIES.map(({ name }) => (
            <View key={name} style={styles.city}>
              <Chip
                label={shortCityName(name)}
                selected={name === draft.city}
                onPress={() => {
                  // The province belongs to the old city, so it is cleared.
                  if (name !== draft.city) onChange({ city: name, province: '' });
                  // Runs for the current city too: tapping it closes the sheet without an edit,
                  // and the province is kept.
                  close();
                }}
              />
            </View>
          ))}
        </View>
      </Sheet>
    </>
  );
}

/**
 * Three cells of 33.33% add up to 99.99%, so the third still fits on the line. The negative margin
 * cancels the padding of the outer cells.
 */
const styles = StyleSheet.create({
  cities: { flexDirection: 'row', flexWrap: 'wrap', margin: -spacing.xs },
  city: { width: '33.33%', padding: spacing.xs },
});
