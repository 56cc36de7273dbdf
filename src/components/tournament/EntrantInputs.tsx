/*
 * Renders the form fields for one entrant and passes each edit up as a partial change, holding no
 * values itself. The parent must merge that change into its own fields and pass them back as
 * value, or the typed text will not stick. EntrantName is separate from the form and shows a saved
 * name with its default mark.
 */
import { StyleSheet, Text, View } from 'react-native';

import { CheckRow, colors, PhoneField, spacing, TextField, textStyles } from '@/components/ui';
import { capitalCode } from '@/lib/format/text';
import { maskBirthDate } from '@/lib/tournament/entryForm';
import { genderText } from '@/lib/tournament/labels';
import type { EntrantFields } from '@/lib/tournament/types';

interface EntrantInputsProps {
  value: EntrantFields;
  /**
   * Gets just the field that changed, such as { phone }, so replacing the whole value with it
   * would lose the rest.
   */
  onChange: (fields: Partial<EntrantFields>) => void;
  /** Set for what comes from the player profile, which cannot be changed here. */
  locked?: boolean;
  birthDateLabel?: string;
}

/**
 * The lock covers name, phone, birth date and gender; the document number and the school stay
 * editable. The birth date passes through maskBirthDate on each keystroke, and its limit of 10 is
 * the length of "2012-03-15". Gender is 1 or 2, and with another value neither choice is checked.
 */
export function EntrantInputs({ value, onChange, locked, birthDateLabel = '出生日期' }: EntrantInputsProps) {
  return (
    <>
      <TextField
        label="姓名（实名）"
        placeholder="请输入参赛者实名"
        editable={!locked}
        value={value.name}
        onChangeText={(name) => onChange({ name })}
      />
      <PhoneField
        label="手机号"
        placeholder="请输入联系手机号"
        editable={!locked}
        value={value.phone}
        onChangeText={(phone) => onChange({ phone })}
      />
      <TextField
        label="证件号（选填）"
        placeholder="身份证 / 护照号码"
        autoCapitalize="characters"
        autoCorrect={false}
        value={value.idCardNo}
        meaning={capitalCode}
        onChangeText={(idCardNo) => onChange({ idCardNo })}
      />
      <TextField
        label={birthDateLabel}
        placeholder="如 2012-03-15"
        inputMode="numeric"
        maxLength={10}
        editable={!locked}
        value={value.birthDate}
        onChangeText={(typed) => onChange({ birthDate: maskBirthDate(typed) })}
      />
      <View role="radiogroup" aria-label="性别" style={styles.genders}>
        <Text style={styles.label}>性别</Text>
        {[1, 2].map((gender) => (
          <CheckRow
            key={gender}
            radio
            label={genderText(gender)}
            checked={value.gender === gender}
            disabled={locked}
            onPress={() => onChange({ gender })}
          />
        ))}
      </View>
      <TextField
        label="学校 / 单位（选填）"
        placeholder="请输入学校或单位"
        value={value.school}
        onChangeText={(school) => onChange({ school })}
      />
    </>
  );
}

/**
 * The mark is a Text inside a Text, so it runs on in the same line as the name and wraps with it.
 */
export function EntrantName({ name, isDefault }: { name: string; isDefault: boolean }) {
  return (
    <Text style={textStyles.subtitle}>
      {name}
      {isDefault && <Text style={styles.default}> 默认</Text>}
    </Text>
  );
}

const styles = StyleSheet.create({
  genders: { flexDirection: 'row', alignItems: 'center', gap: spacing.xxl },
  label: { ...textStyles.label, color: colors.inkSecondary },
  default: { ...textStyles.tag, color: colors.primary },
});
