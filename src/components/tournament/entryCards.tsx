/*
 * Draws the sections of the form for entering a tournament: who plays, what the event asks for,
 * the partner, the cautions and the payment. The draft stays with the parent. A card reads it from
 * its props and reports a change through `onChange` with only the fields that changed, so the
 * parent has to merge them into the draft and not replace it. The one piece of state kept here is
 * whether the sheet of frequent entrants is open.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import {
  Block,
  Button,
  Card,
  CheckRow,
  colors,
  ErrorLine,
  Icon,
  PhoneField,
  radius,
  Sheet,
  spacing,
  TextAction,
  TextField,
  textStyles,
} from '@/components/ui';
import { joined } from '@/lib/format/text';
import type { EntryDraft } from '@/lib/tournament/entryForm';
import { birthRangeText, feeText, ratingRangeText, signupRequirementText } from '@/lib/tournament/labels';
import type { TournamentEntrant, TournamentEvent } from '@/lib/tournament/types';
import { openProfile } from '@/lib/tournament/useEntryForm';

import { EntrantName } from './EntrantInputs';

interface DraftProps {
  draft: EntryDraft;
  onChange: (fields: Partial<EntryDraft>) => void;
}

interface IdentityCardProps {
  isSelf: boolean;
  /**
   * Matters only while `isSelf` is set and `awaited` is not.
   */
  hasProfile: boolean;
  /** Set while it is not known whether the member has a profile. */
  awaited: boolean;
  error: string;
  onChoose: (isSelf: boolean) => void;
}

/**
 * The link below the choices appears only for members who enter themselves. `awaited` is tested
 * before `hasProfile`, since the latter means nothing until the profile has been looked up: with
 * `awaited` true and `hasProfile` false the link says that it is loading, and is disabled, instead
 * of asking for a profile that may exist. Its other two wordings open the same profile screen.
 */
export function IdentityCard({ isSelf, hasProfile, awaited, error, onChoose }: IdentityCardProps) {
  return (
    <Block title="参赛身份">
      <View role="radiogroup">
        <CheckRow radio label="本人参赛 · 使用长期选手档案" checked={isSelf} onPress={() => onChoose(true)} />
        <CheckRow
          radio
          label="手动填写 / 代报名 · 不关联我的档案"
          checked={!isSelf}
          onPress={() => onChoose(false)}
        />
      </View>
      {isSelf && (
        <TextAction
          label={
            awaited
              ? '正在读取选手档案…'
              : hasProfile
                ? '修改本人档案（姓名、生日由档案带入）'
                : '先完善选手档案，再继续报名'
          }
          disabled={awaited}
          onPress={openProfile}
        />
      )}
      <ErrorLine text={error} />
    </Block>
  );
}

export function Requirements({ event }: { event: TournamentEvent }) {
  const births = birthRangeText(event);
  const levels = ratingRangeText(event);
  // A range without text puts its own empty value in the list, so that no bare label such as the
  // one for birth dates is left without a value. The requirement and the fee are listed without
  // such a check.
  const lines = [
    signupRequirementText(event),
    births && `出生日期：${births}`,
    levels && `选手级别：${levels}`,
    `报名费用：${feeText(event)}`,
  ];
  return (
    <View style={styles.requirements}>
      <Text style={styles.requirementsTitle}>报名要求</Text>
      <Text style={styles.text}>{joined(lines, '\n')}</Text>
    </View>
  );
}

interface EntrantPickerProps {
  entrants: readonly TournamentEntrant[];
  onPick: (entrant: TournamentEntrant) => void;
}

/**
 * Offers saved entrants in a sheet and hands the picked one to the parent whole. It does not
 * remember the choice, so no row is marked when the sheet opens again.
 */
export function EntrantPicker({ entrants, onPick }: EntrantPickerProps) {
  const [open, setOpen] = useState(false);
  // Has to stay below `useState`: React needs the same hooks on every render, and the list may go
  // from empty to filled.
  if (entrants.length === 0) return null;

  // Closes the sheet itself, so `onPick` only has to deal with the entrant.
  function pick(entrant: TournamentEntrant) {
    onPick(entrant);
    setOpen(false);
  }
  return (
    <>
      <Button
        title="常用报名人"
        icon="people-outline"
        variant="soft"
        size="sm"
        onPress={() => setOpen(true)}
      />
      <Sheet title="选择常用报名人" visible={open} onClose={() => setOpen(false)}>
        {entrants.map((entrant) => (
          <Pressable
            key={entrant.entrantId}
            role="button"
            onPress={() => pick(entrant)}
            style={styles.entrant}
          >
            <View style={styles.entrantTexts}>
              <EntrantName name={entrant.name} isDefault={entrant.isDefault} />
              <Text numberOfLines={1} style={textStyles.captionMuted}>
                {joined([entrant.phone, entrant.birthDate, entrant.school]) || '暂无更多信息'}
              </Text>
            </View>
            <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
          </Pressable>
        ))}
      </Sheet>
    </>
  );
}

/**
 * Does not look at the event. The caller must draw it only for events that two people enter
 * together, as its text says.
 */
export function PartnerCard({ draft, onChange }: DraftProps) {
  return (
    <Block title="搭档信息">
      <Text style={textStyles.captionFaint}>该项目需要两人一起报名，请填写搭档信息</Text>
      <TextField
        label="搭档姓名"
        placeholder="请输入搭档实名"
        value={draft.partnerName}
        onChangeText={(partnerName) => onChange({ partnerName })}
      />
      <PhoneField
        label="搭档手机号（选填）"
        placeholder="请输入搭档手机号"
        value={draft.partnerPhone}
        onChangeText={(partnerPhone) => onChange({ partnerPhone })}
      />
    </Block>
  );
}

/**
 * The texts serve as React keys, so no two may be equal. Their numbers come from the position in
 * the list, so a caution must not bring its own.
 */
const CAUTIONS = [
  '免报名费的比赛请按时参赛，如有变化请及时取消或通知办赛方',
  '报名后无故弃赛可能会记入黑名单，禁止报名参加之后的比赛',
  '开赛前请与办赛方确认参赛资格',
];

/**
 * The box sends the opposite of the draft's current `noticesRead`, so it changes on screen only
 * after the parent has passed the new draft down.
 */
export function CautionsCard({ draft, onChange }: DraftProps) {
  return (
    <Card padded style={styles.cautions}>
      <View style={styles.cautionsHead}>
        <Icon name="alert-circle-outline" size={18} color={colors.amber} />
        <Text style={textStyles.title}>注意</Text>
      </View>
      {CAUTIONS.map((caution, index) => (
        <Text key={caution} style={styles.text}>{`${index + 1}. ${caution}`}</Text>
      ))}
      <CheckRow
        label="我已阅读以上注意事项"
        checked={draft.noticesRead}
        onPress={() => onChange({ noticesRead: !draft.noticesRead })}
      />
    </Card>
  );
}

/**
 * `as const` keeps the values as the literals `online` and `arrival` instead of plain strings, so
 * the compiler can check them against the draft's payment method.
 */
const PAYMENT_METHODS = [
  { value: 'online', label: '在线支付（支付成功后报名确认）' },
  { value: 'arrival', label: '到店付款（先报名，到店缴费）' },
] as const;

/**
 * Pressing the chosen method sends the same value again, so a choice can be changed but not taken
 * back. A draft whose method is not in the list shows no row checked.
 */
export function PaymentCard({ draft, onChange }: DraftProps) {
  return (
    <Block title="付款方式">
      <View role="radiogroup">
        {PAYMENT_METHODS.map(({ value, label }) => (
          <CheckRow
            key={value}
            radio
            label={label}
            checked={draft.paymentMethod === value}
            onPress={() => onChange({ paymentMethod: value })}
          />
        ))}
      </View>
    </Block>
  );
}

const styles = StyleSheet.create({
  requirements: { gap: 6, padding: spacing.lg, borderRadius: radius.lg, backgroundColor: colors.primarySoft },
  requirementsTitle: { ...textStyles.title, color: colors.primary },
  text: { ...textStyles.detailMuted, lineHeight: 21 },
  entrant: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, paddingVertical: spacing.md },
  entrantTexts: { flex: 1, gap: spacing.xs },
  cautions: { gap: 6 },
  cautionsHead: { flexDirection: 'row', alignItems: 'center', gap: 6, marginBottom: 2 },
});
