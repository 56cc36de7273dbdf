/*
 * Takes a merchant's application through three steps and then shows a summary. One draft collects
 * the fields of all steps, advance checks the current step before moving on, and the last step
 * sends the draft. Once it is accepted, submitted replaces the form and removes the button bar, so
 * the same draft can't be sent twice from here.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { MerchantSteps } from '@/components/identity/MerchantSteps';
import { StepIndicator } from '@/components/identity/StepIndicator';
import {
  AppHeader,
  BottomBar,
  Button,
  Card,
  colors,
  Icon,
  PressShield,
  Screen,
  showAlert,
  spacing,
  textStyles,
} from '@/components/ui';
import { submitMerchantApply } from '@/lib/identity/api';
import {
  BLANK_MERCHANT,
  namedStores,
  validateMerchantStep,
  type MerchantDraft,
} from '@/lib/identity/merchant';
import { useAction } from '@/lib/load/useAction';
import { goBack } from '@/lib/navigation/goBack';

/**
 * The position is the step number that the validation and the form also receive, so the order must
 * match theirs. Three labels make step 2 the last.
 */
const STEPS = ['场馆信息', '门店信息', '实名认证'];

export default function MerchantApplyScreen() {
  const [step, setStep] = useState(0);
  const [submitted, setSubmitted] = useState(false);
  // Kept above the steps, so going back loses nothing already typed.
  const [draft, setDraft] = useState(BLANK_MERCHANT);
  const { busy, run } = useAction();
  const isLast = step === STEPS.length - 1;

  function advance() {
    // Checks only the current step. Earlier ones were checked on the way, since this is the only
    // way forward, and a step changed after going back has to pass again.
    const fault = validateMerchantStep(step, draft);
    if (fault) return void showAlert('提示', fault);
    if (!isLast) return setStep(step + 1);
    void run({
      request: () => submitMerchantApply(draft),
      onDone: () => setSubmitted(true),
      onError: '提交失败',
    });
  }

  // The back button is disabled during sending, so the step can't change under a running request.
  // Keying the shield by step mounts a new one, with its button, for each step.
  const bar = !submitted && (
    <BottomBar row>
      {step > 0 && (
        <Button variant="outline" title="上一步" disabled={busy} onPress={() => setStep(step - 1)} />
      )}
      <PressShield key={step}>
        <Button
          title={isLast ? '提交入驻申请' : '下一步'}
          loading={busy}
          onPress={advance}
          style={styles.fill}
        />
      </PressShield>
    </BottomBar>
  );

  // Changes are merged into the latest draft, not the rendered one, so two fields reported before
  // the next render are both kept.
  return (
    <Screen scroll header={<AppHeader back title="商家入驻" />} footer={bar}>
      {submitted ? (
        <Summary draft={draft} />
      ) : (
        <>
          <StepIndicator labels={STEPS} current={step} />
          <MerchantSteps
            step={step}
            draft={draft}
            onChange={(fields) => setDraft((earlier) => ({ ...earlier, ...fields }))}
          />
        </>
      )}
    </Screen>
  );
}

/**
 * Reads the draft that was sent, trimmed for display. The store count covers what namedStores
 * returns, which need not be every entry in the draft.
 */
function Summary({ draft }: { draft: MerchantDraft }) {
  return (
    <>
      <View style={styles.done}>
        <Icon name="checkmark-circle" size={72} color={colors.teal} />
        <Text role="heading" style={textStyles.headline}>
          入驻申请已提交
        </Text>
        <Text style={styles.note}>平台将在 1–3 个工作日内完成审核，审核结果会通过手机号通知你。</Text>
      </View>
      <Card padded style={styles.rows}>
        <SummaryRow label="场馆名称" value={draft.venueName.trim()} />
        <SummaryRow label="负责人" value={draft.contactName.trim()} />
        <SummaryRow label="联系电话" value={draft.phone.trim()} />
        <SummaryRow label="门店数量" value={`${namedStores(draft).length} 家`} />
        <SummaryRow highlight label="当前状态" value="待审核" />
      </Card>
      <Button fullWidth title="返回首页" onPress={goBack} />
    </>
  );
}

/**
 * An empty value shows a dash; so does one of spaces only, as the caller has trimmed it.
 */
function SummaryRow({ label, value, highlight }: { label: string; value: string; highlight?: boolean }) {
  return (
    <View style={styles.row}>
      <Text style={textStyles.bodyFaint}>{label}</Text>
      <Text numberOfLines={1} style={[styles.value, highlight && styles.highlight]}>
        {value || '—'}
      </Text>
    </View>
  );
}

/**
 * In the value's style array highlight comes last, so its type and colour win.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  done: { alignItems: 'center', gap: spacing.sm, padding: spacing.xl },
  note: { ...textStyles.detailMuted, textAlign: 'center' },
  rows: { gap: spacing.md },
  row: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.lg },
  value: { ...textStyles.body, flex: 1, textAlign: 'right' },
  highlight: { ...textStyles.title, color: colors.primary },
});
