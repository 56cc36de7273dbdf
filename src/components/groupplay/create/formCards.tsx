/*
 * Holds four cards of the form for creating a play: the words, the level, the players and the fee.
 * They keep no state: each shows values from the form it is given and answers an edit by sending
 * up the changed fields, and the new value shows once the owner passes the form back. Options,
 * limits and hints come from lib/groupplay/playDraft, apart from the level options. Two small row
 * components give the counts and switches the same layout.
 */
import { StyleSheet, Text, View } from 'react-native';

import { AIChoiceChips } from '@/components/match/formFields';
import {
  BareInput,
  Button,
  Card,
  colors,
  radius,
  spacing,
  starred,
  Stepper,
  textStyles,
  tintBg,
  Toggle,
} from '@/components/ui';
import {
  FEE_MODE_OPTIONS,
  feeHint,
  nextProposal,
  participationHint,
  PLAY_GENDER_OPTIONS,
  PLAYERS,
} from '@/lib/groupplay/playDraft';
import { LEVEL_OPTIONS } from '@/lib/profile/labels';

import { formStyles, PlayInput, type PlayCardProps } from './playFields';

/**
 * The AI button passes the current form to nextProposal and sends the result up as an ordinary
 * change, so a proposal takes the same path as typing. The inputs stop at 40 characters for the
 * title and 500 for the description.
 */
export function WordsCard({ form, onChange }: PlayCardProps) {
  return (
    <Card padded>
      <View style={styles.row}>
        {starred('*')}
        <BareInput
          aria-label="球局标题"
          placeholder="球局标题"
          maxLength={40}
          value={form.title}
          onChangeText={(title) => onChange({ title })}
          style={styles.title}
        />
        <Button
          size="sm"
          variant="soft"
          icon="sparkles"
          title="AI 生成"
          onPress={() => onChange(nextProposal(form))}
        />
      </View>
      <View style={styles.divider} />
      <BareInput
        multiline
        aria-label="球局说明"
        placeholder="说明：水平要求、节奏、费用…"
        maxLength={500}
        value={form.description}
        onChangeText={(description) => onChange({ description })}
        style={styles.description}
      />
    </Card>
  );
}

/**
 * Lowest and highest level choose from the same list, and each sends its own field. Tags stay one
 * plain string here, exactly as typed; nothing in the card splits them.
 */
export function LevelCard({ form, onChange }: PlayCardProps) {
  return (
    <Card padded style={formStyles.card}>
      <Text role="heading" style={textStyles.title}>
        水平要求
      </Text>
      <AIChoiceChips
        label="最低"
        options={LEVEL_OPTIONS}
        value={form.levelMin}
        onChange={(levelMin) => onChange({ levelMin })}
      />
      <AIChoiceChips
        label="最高"
        options={LEVEL_OPTIONS}
        value={form.levelMax}
        onChange={(levelMax) => onChange({ levelMax })}
      />
      <AIChoiceChips
        label="性别偏好"
        options={PLAY_GENDER_OPTIONS}
        value={form.gender}
        onChange={(gender) => onChange({ gender })}
      />
      <PlayInput
        label="标签（选填，逗号分隔）"
        placeholder="例如：双打、轻松局、可补位"
        value={form.tags}
        onChangeText={(tags) => onChange({ tags })}
      />
    </Card>
  );
}

/**
 * The second stepper takes its ceiling from the first one's value: with a total of 8, the minimum
 * to start can be raised to 8 and no further. The hint is worked out from the whole form, so it
 * can follow any of the four controls.
 */
export function PlayersCard({ form, onChange }: PlayCardProps) {
  return (
    <Card padded style={formStyles.card}>
      <CountRow
        label="球局总人数"
        value={form.maxPlayers}
        max={PLAYERS.max}
        onChange={(maxPlayers) => onChange({ maxPlayers })}
      />
      <CountRow
        label="最低开局人数"
        value={form.minPlayers}
        max={form.maxPlayers}
        onChange={(minPlayers) => onChange({ minPlayers })}
      />
      <SwitchRow
        label="我自己也参加"
        value={form.participates}
        onChange={(participates) => onChange({ participates })}
      />
      <SwitchRow label="缺人自动召集" value={form.recruits} onChange={(recruits) => onChange({ recruits })} />
      <Text style={styles.hint}>{participationHint(form)}</Text>
    </Card>
  );
}

/**
 * In split mode the amount is the total cost, otherwise the price for each person; both live in
 * the same `fee` field. Changing the mode sends the mode alone, so an amount already typed is not
 * cleared by this card, even while 免费-like modes hide the input.
 */
export function FeeCard({ form, onChange }: PlayCardProps) {
  const isSplit = form.feeMode === 'split';
  // May be empty, in which case no hint box is drawn. In split mode the box takes the warning
  // colours.
  const hint = feeHint(form);
  return (
    <Card padded style={formStyles.card}>
      <AIChoiceChips
        label="费用方式"
        options={FEE_MODE_OPTIONS}
        value={form.feeMode}
        onChange={(feeMode) => onChange({ feeMode })}
      />
      {form.feeMode !== 'free' && (
        <PlayInput
          label={isSplit ? '总费用' : '每人价格'}
          left={<Text style={textStyles.title}>¥</Text>}
          placeholder="0"
          inputMode="decimal"
          value={form.fee}
          onChangeText={(fee) => onChange({ fee })}
        />
      )}
      {!!hint && <Text style={[styles.hint, isSplit && styles.warning]}>{hint}</Text>}
    </Card>
  );
}

/**
 * Generic over the value, so that a row for numbers and one for booleans share the same contract.
 */
interface RowProps<T> {
  label: string;
  value: T;
  onChange: (value: T) => void;
}

/**
 * The label serves twice, as the visible text and as the stepper's `of`. The rest passes straight
 * through, and its type has no `min`, so the common lower limit holds for both counts.
 */
function CountRow({ label, ...count }: RowProps<number> & { max: number }) {
  return (
    <View style={styles.row}>
      <Text style={styles.label}>{label}</Text>
      <Stepper of={label} min={PLAYERS.min} {...count} />
    </View>
  );
}

/**
 * The props go on whole, so the toggle receives the label as well as the value and the handler.
 */
function SwitchRow(toggle: RowProps<boolean>) {
  return (
    <View style={styles.row}>
      <Text style={styles.label}>{toggle.label}</Text>
      <Toggle {...toggle} />
    </View>
  );
}

/**
 * A row's minimum height keeps rows with differing controls equally tall. In a row the label takes
 * the free width and pushes the control to the right.
 */
const styles = StyleSheet.create({
  row: { minHeight: 32, flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  title: { ...textStyles.title, flex: 1, alignSelf: 'stretch' },
  divider: { height: StyleSheet.hairlineWidth, marginVertical: spacing.md, backgroundColor: colors.border },
  description: { minHeight: 88, lineHeight: 22, textAlignVertical: 'top' },
  label: { ...textStyles.body, flex: 1 },
  hint: {
    ...textStyles.captionMuted,
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.bg,
    lineHeight: 18,
  },
  warning: { backgroundColor: tintBg(colors.amber), color: colors.ink },
});
