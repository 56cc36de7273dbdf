/*
 * Edits an athlete's profile, from the public details and privacy switches to the real name used
 * for registration. The form is controlled: every field shows a part of value and reports its
 * change by key through onChange, while saving, cancelling and choosing a picture are left to the
 * owner. Changes are thus in the owner's hands before the member saves. The only state here is
 * whether the birthday picker is open.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { BirthdayPicker } from '@/components/profile/BirthdayPicker';
import { ChoiceRow, InputRow } from '@/components/profile/formRows';
import {
  Avatar,
  Button,
  colors,
  Icon,
  radius,
  SettingGroup,
  SettingRow,
  spacing,
  textStyles,
  Toggle,
} from '@/components/ui';
import { areaChoices } from '@/lib/athlete/rules';
import type { AthleteForm } from '@/lib/athlete/types';

import { AreaPicker } from './AreaPicker';

interface ProfileFormProps {
  value: AthleteForm;
  /**
   * Kept apart from value because the member can't edit it: organizers give the rating. Null or an
   * empty string shows as not yet rated.
   */
  rating: string | null;
  busy: boolean;
  /** Whether the member has saved a profile before. */
  existing: boolean;
  /**
   * The type parameter ties the value to its key, so that a boolean for city, say, doesn't
   * compile.
   */
  onChange: <K extends keyof AthleteForm>(key: K, value: AthleteForm[K]) => void;
  onAvatar: () => void;
  onSave: () => void;
  onCancel: () => void;
}

/**
 * These numbers are what the form stores as gender, so they must not be renumbered to change the
 * order of the options.
 */
const GENDERS = [
  { gender: 1, label: '男', icon: 'male' },
  { gender: 2, label: '女', icon: 'female' },
] as const;

export function ProfileForm({
  value,
  rating,
  busy,
  existing,
  onChange,
  onAvatar,
  onSave,
  onCancel,
}: ProfileFormProps) {
  // The picker is mounted only while this is true, so each opening starts from the current
  // birthday. Confirming only writes the date; it is onClose that sets this back to false.
  const [pickingBirthday, setPickingBirthday] = useState(false);

  // The areas belong to a city, so any edit of the city's name empties them, even the correction
  // of one letter.
  function changeCity(city: string) {
    // Two changes follow each other in one event, before a new render. The owner has to apply each
    // to its latest form; if it copied the form from the last render, the second call would bring
    // back the old city.
    onChange('city', city);
    onChange('activityAreas', []);
  }

  // Keeps playYears either null or a whole number from 0 to 999, given the field's three
  // characters. An empty field means not stated, which differs from 0, less than one year.
  function changeYears(typed: string) {
    // Typing 12 gives 12, and clearing the field gives null rather than the 0 that Number would
    // make of an empty string. For 1a or 1.5 nothing is reported, so the field keeps its former
    // value. 07 is stored as 7 and shown that way.
    if (/^\d*$/.test(typed)) onChange('playYears', typed ? Number(typed) : null);
  }

  // The field for the years uses ?? so that 0 stays visible and only null shows as empty. For a
  // member who already has a profile, the button speaks of changes and a second one cancels; a
  // first profile offers no cancel, as there is no saved one to go back to.
  return (
    <>
      <SettingGroup>
        <Pressable
          role="button"
          aria-label="更换头像"
          disabled={busy}
          onPress={onAvatar}
          style={styles.avatarRow}
        >
          {value.avatar ? (
            <Avatar size={56} uri={value.avatar} />
          ) : (
            <View style={styles.noAvatar}>
              <Icon name="person" size={26} color={colors.primary} />
            </View>
          )}
          <View style={styles.avatarTexts}>
            <Text style={textStyles.title}>个人资料</Text>
            <Text style={textStyles.captionFaint}>用于名片展示，随时可以修改</Text>
          </View>
          <View style={styles.inline}>
            <Icon name="camera-outline" size={16} color={colors.primary} />
            <Text style={textStyles.link}>更换</Text>
          </View>
        </Pressable>
        <InputRow
          label="昵称"
          aria-label="对外展示昵称"
          placeholder="球友看到的名字"
          maxLength={50}
          value={value.displayName}
          onChangeText={(typed) => onChange('displayName', typed)}
        />
        <SettingRow
          label="性别"
          right={<GenderOptions value={value.gender} onChange={(gender) => onChange('gender', gender)} />}
        />
        <ChoiceRow
          label="生日"
          aria-label="选择生日"
          value={value.birthday}
          placeholder="选择日期"
          onPress={() => setPickingBirthday(true)}
        />
        <InputRow
          label="城市"
          aria-label="所在城市"
          placeholder="例如：北京"
          maxLength={50}
          value={value.city}
          onChangeText={changeCity}
        />
      </SettingGroup>

      <SettingGroup>
        <SettingRow
          label="显示年龄"
          hint="默认隐藏"
          right={
            <Toggle
              label="显示年龄"
              value={value.showAge}
              disabled={busy}
              onChange={(on) => onChange('showAge', on)}
            />
          }
        />
        <InputRow
          label="球龄（年）"
          aria-label="球龄"
          placeholder="选填，0 表示不足 1 年"
          keyboardType="number-pad"
          maxLength={3}
          value={String(value.playYears ?? '')}
          onChangeText={changeYears}
        />
        <AreaPicker
          choices={areaChoices(value)}
          chosen={value.activityAreas}
          busy={busy}
          onChange={(areas) => onChange('activityAreas', areas)}
        />
      </SettingGroup>

      <SettingGroup>
        <SettingRow
          icon="ribbon-outline"
          label="网球评级"
          hint="等级由赛事组织者评定，不影响建档"
          value={rating || '待评定'}
        />
      </SettingGroup>

      <SettingGroup>
        <View>
          <InputRow
            icon="lock-closed-outline"
            label="报名实名"
            placeholder="请输入真实姓名"
            maxLength={80}
            value={value.registrationName}
            onChangeText={(typed) => onChange('registrationName', typed)}
          />
          <Text style={styles.note}>报名自动带入；完整生日、实名及手机号不公开</Text>
        </View>
      </SettingGroup>

      <SettingGroup>
        <SettingRow
          label="公开选手名片"
          hint="开启后，球友可通过链接查看与分享"
          right={
            <Toggle
              label="公开选手名片"
              value={value.isPublic}
              disabled={busy}
              onChange={(on) => onChange('isPublic', on)}
            />
          }
        />
      </SettingGroup>

      <Text style={styles.hint}>完善一次，之后报名直接复用，比赛成绩持续积累。</Text>
      <Button
        title={existing ? '保存修改' : '保存档案'}
        icon="arrow-forward"
        size="lg"
        loading={busy}
        loadingTitle="保存中…"
        onPress={onSave}
      />
      {existing && <Button title="取消编辑" variant="ghost" onPress={onCancel} />}

      {pickingBirthday && (
        <BirthdayPicker
          visible
          value={value.birthday}
          hint="完整生日仅用于报名；年龄是否公开由你选择"
          onConfirm={(birthday) => onChange('birthday', birthday)}
          onClose={() => setPickingBirthday(false)}
        />
      )}
    </>
  );
}

/**
 * Works as a radio group: a press on the chosen option reports the same number again, so a choice
 * can be changed here but not taken back.
 */
function GenderOptions({ value, onChange }: { value: number; onChange: (gender: number) => void }) {
  return (
    <View role="radiogroup" aria-label="性别" style={styles.genders}>
      {GENDERS.map(({ gender, label, icon }) => {
        // A value other than 1 or 2 matches neither option, so both stay unchosen until the member
        // picks one.
        const chosen = gender === value;
        // Icon and label share this colour, while the background of the chosen option comes from
        // its own style.
        const color = chosen ? colors.primary : colors.inkSecondary;
        return (
          <Pressable
            key={gender}
            role="radio"
            aria-label={label}
            aria-checked={chosen}
            onPress={() => onChange(gender)}
            style={[styles.inline, styles.gender, chosen && styles.genderChosen]}
          >
            <Icon name={icon} size={15} color={color} />
            <Text style={[textStyles.label, { color }]}>{label}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * The placeholder has the same size of 56 as the Avatar it stands in for, so the row keeps its
 * height when a picture is chosen. The style inline is shared by the change label and the gender
 * options.
 */
const styles = StyleSheet.create({
  avatarRow: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, padding: spacing.lg },
  noAvatar: {
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
    backgroundColor: colors.primarySoft,
  },
  avatarTexts: { flex: 1, gap: 2 },
  inline: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  genders: { flexDirection: 'row', gap: spacing.sm },
  gender: {
    height: 34,
    paddingHorizontal: spacing.lg,
    borderRadius: radius.pill,
    backgroundColor: colors.surfaceAlt,
  },
  genderChosen: { backgroundColor: colors.primarySoft },
  note: { ...textStyles.captionFaint, marginHorizontal: spacing.lg, marginBottom: spacing.md },
  hint: { ...textStyles.captionFaint, textAlign: 'center' },
});
