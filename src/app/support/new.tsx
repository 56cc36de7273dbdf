/*
 * Collects a support ticket and sends it for the face found in the route. The typed fields and
 * chip choices live in one draft object, while screenshots are kept apart by useAttachments and
 * join the draft when the request is built. Submitting checks sign-in, then validates, then runs
 * the request through useAction, which also supplies the busy flag for the button. The request
 * first waits for the attachments to settle, and its boolean result decides whether the success
 * message and the return to the list happen.
 */
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { TicketAttachments } from '@/components/support/TicketAttachments';
import {
  AppHeader,
  BottomBar,
  Button,
  Card,
  ChipGroup,
  colors,
  radius,
  Screen,
  showAlert,
  spacing,
  TextField,
  textStyles,
  useKeyboardReveal,
} from '@/components/ui';
import { DISMISS_ON_DRAG } from '@/lib/device/keyboard';
import { useAction } from '@/lib/load/useAction';
import { useScreenParams } from '@/lib/navigation/pane';
import { showInList } from '@/lib/navigation/showInList';
import { requireAuth } from '@/lib/session/authStore';
import { supportApiFor } from '@/lib/support/api';
import { TICKET_CATEGORIES, TICKET_SEVERITIES } from '@/lib/support/labels';
import { faceOf, supportHref, ticketBody, validateTicket } from '@/lib/support/rules';
import type { SupportTicketInput } from '@/lib/support/types';
import { useAttachments } from '@/lib/support/useAttachments';

/**
 * Category and severity start on the first entry of their tables, so neither table may be empty or
 * this module fails on load. The attachments array here stays empty, since the real links are
 * added in create.
 */
const BLANK: SupportTicketInput = {
  title: '',
  description: '',
  expected: '',
  steps: '',
  category: TICKET_CATEGORIES[0].value,
  severity: TICKET_SEVERITIES[0].value,
  attachments: [],
};

/**
 * Each key must be a text field of SupportTicketInput, because textField uses it both to read the
 * draft and to write it back. Everything except the label is passed straight on as input props.
 */
const TEXT_FIELDS = {
  title: { label: '标题', maxLength: 60, placeholder: '一句话说清问题' },
  description: { label: '问题描述', maxLength: 1000, placeholder: '实际发生了什么？报错提示原文是什么？' },
  expected: { label: '期望行为', maxLength: 500, placeholder: '你本来期望看到什么结果' },
  steps: {
    label: '复现步骤',
    maxLength: 1000,
    placeholder: '1. 打开首页\n2. 点订场\n3. 选 19:00 提交\n4. 一直转圈',
  },
};

export default function NewTicketScreen() {
  const { scope, from } = useScreenParams();
  const face = faceOf(scope);
  const [draft, setDraft] = useState(BLANK);
  // Merges into the latest draft rather than the one from this render, so two changes made before
  // the next render both survive.
  const change = (fields: Partial<SupportTicketInput>) => setDraft((earlier) => ({ ...earlier, ...fields }));
  const attachments = useAttachments();
  const { scrollRef, scrollProps, fieldProps, inputProps } = useKeyboardReveal();
  const { busy, run } = useAction();

  // Resolves to true when the ticket was sent and false when the attachments gave null, in which
  // case no request is made. A failing API call rejects instead, so it is kept apart from the
  // false result.
  async function create() {
    const urls = await attachments.settled();
    // An empty array is truthy, so a ticket with no screenshots is still sent. Null is what stops
    // it.
    if (urls) {
      // The attachments come after the spread so that the settled links replace whatever list
      // ticketBody returns. The page path is the from parameter of the route that opened the form.
      await supportApiFor(face).create({ ...ticketBody(draft), attachments: urls, pagePath: from });
    }
    return urls !== null;
  }

  // The order matters: a member who is not signed in stops at the first check, before any field is
  // validated, and a draft with a fault stops before the request starts.
  function submit() {
    // Staff skip this check, because the condition applies to the member face alone.
    if (face === 'member' && !requireAuth()) return;
    const fault = validateTicket(draft);
    if (fault) return void showAlert('提示', fault);
    // Both callbacks test the value create resolved to. When it is false, the form stays open with
    // its draft, and neither the success message nor the move to the list happens.
    void run({
      request: create,
      onMade: (created) =>
        created && showAlert('已提交', '我们会尽快处理，进展会在「问题反馈」里更新。', [{ text: '好的' }]),
      // Back to the list that opened this form, rather than a second list on top of it.
      onDone: (created) => created && showInList('/support', supportHref(face)),
      onError: '提交失败',
    });
  }

  // Called as a plain function rather than rendered as a component. A component defined inside the
  // screen would be a new type on each render, so its input would be remounted and lose focus
  // while typing.
  function textField(name: keyof typeof TEXT_FIELDS) {
    const { label, ...input } = TEXT_FIELDS[name];
    // The title is the one single-line field. The other three also take the longInput style, which
    // keeps them between 88 and 160 high.
    const multiline = name !== 'title';
    return (
      <Card padded {...fieldProps(name)} style={styles.field}>
        <FieldLabel label={label} required={name === 'description'} />
        <TextField
          {...input}
          {...inputProps(name)}
          accessibilityLabel={label}
          multiline={multiline}
          value={draft[name]}
          onChangeText={(text) => change({ [name]: text })}
          style={[styles.input, multiline && styles.longInput]}
        />
      </Card>
    );
  }

  return (
    <Screen
      scroll
      scrollProps={{ ...scrollProps, ref: scrollRef, keyboardDismissMode: DISMISS_ON_DRAG }}
      header={<AppHeader back title="提交问题反馈" />}
      footer={
        <BottomBar>
          <Button title={busy ? '提交中…' : '提交'} disabled={busy} onPress={submit} />
        </BottomBar>
      }
    >
      <Text style={styles.tip}>
        写清楚这三件事，我们能定位得快很多：出了什么问题、你本来期望是什么、怎么一步步复现。能配截图最好。
      </Text>
      {textField('title')}
      <Card padded style={styles.choices}>
        <ChipGroup
          label="类型"
          tone="soft"
          options={TICKET_CATEGORIES}
          value={draft.category}
          onChange={(category) => change({ category })}
        />
        <ChipGroup
          label="影响程度"
          tone="soft"
          options={TICKET_SEVERITIES}
          value={draft.severity}
          onChange={(severity) => change({ severity })}
        />
      </Card>
      {textField('description')}
      {textField('expected')}
      {textField('steps')}
      <Card padded style={styles.field}>
        <FieldLabel label="截图附件" />
        <TicketAttachments attachments={attachments} />
      </Card>
    </Screen>
  );
}

/**
 * The star is a visual mark and enforces nothing; whether a draft may be sent is decided by
 * validateTicket.
 */
function FieldLabel({ label, required }: { label: string; required?: boolean }) {
  return (
    <Text style={styles.label}>
      {label}
      {required && <Text style={styles.required}> *</Text>}
    </Text>
  );
}

const styles = StyleSheet.create({
  label: { ...textStyles.label, color: colors.inkSecondary },
  required: { color: colors.accent },
  choices: { gap: spacing.lg },
  tip: {
    ...textStyles.detailMuted,
    padding: spacing.md,
    lineHeight: 20,
    borderRadius: radius.md,
    backgroundColor: colors.primarySoft,
  },
  field: { gap: spacing.sm },
  input: textStyles.body,
  longInput: { minHeight: 88, maxHeight: 160 },
});
