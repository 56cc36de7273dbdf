// What every form of a card operation has: a remark, attachments, and one submission at a time.
import { useState, type ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, showAlert, TextField } from '@/components/ui';
import { FieldLabel, InputField } from '@/components/work/kit';
import type { Question } from '@/lib/dialog/alerts';
import { forThisPlace } from '@/lib/http/workSender';
import { useAction } from '@/lib/load/useAction';
import { useKept } from '@/lib/load/useKept';
import { cardsChanged } from '@/lib/work/cards/api';
import { REMARK_LENGTH, remarkWithNote, type OpCheck } from '@/lib/work/cards/operationForms';
import type { WorkMemberCard } from '@/lib/work/cards/types';
import * as salesApi from '@/lib/work/facades/salesApi';
import type { MemberOpKey } from '@/lib/work/members/operations';

import { OperationAttachments } from './OperationAttachments';

export interface OpFormProps {
  /**
   * Also begins the keys of the kept remark and attachments, so forms of different operations do
   * not share them.
   */
  type: MemberOpKey;
  card: WorkMemberCard;
  onDone: () => void;
}

const WAITS = '已提交，等待审核；可在「会员操作记录」查看进度。';

/**
 * Both ways of sending end in `submit`: `apply` checks first and sends a card operation, `run`
 * sends whatever request the form supplies. The remark block is returned as an element, not as a
 * component made here, since a new component type on each render would remount the text field
 * while the user types.
 */
export function useOpSubmit({ type, card, onDone }: OpFormProps) {
  const [remark, setRemark] = useKept(`${type} remark`, '');
  const [attachment, setAttachment] = useKept<string[]>(`${type} attachment`, []);
  const [uploading, setUploading] = useState(false);
  const action = useAction();
  const { busy } = action;

  function submit<R>(
    request: () => Promise<R>,
    outcome: (result: R) => string | undefined,
    confirm?: Question,
  ) {
    // The button is disabled during an upload too; this also stops a call that comes another way,
    // while the attachment list may still be incomplete.
    if (uploading) return;
    void action.run({
      confirm,
      request,
      announces: cardsChanged,
      onMade: (result) => void showAlert('操作成功', outcome(result)),
      onDone,
      onError: '提交失败',
    });
  }

  /** `anew` repeats the check over the card as it is by then, since others change it too. What it answers is sent. */
  function apply(
    check: OpCheck<object>,
    more: { note?: string; confirm?: Question; anew?: (now: WorkMemberCard) => OpCheck<object> } = {},
  ) {
    const { note = '', confirm, anew } = more;
    // The form's own message comes before the one about the remark, so the user sees one alert at
    // a time.
    if (!check.ok) return void showAlert('提示', check.message);
    if (!remark.trim()) return void showAlert('提示', '请输入备注');
    // Taken at the press. The args are left out because a repeated check may still replace them.
    const request = { cardId: card.id, type, remark: remarkWithNote(remark, note), attachment };
    submit(
      async () => {
        // Reads the card inside the request, so that little time passes between the check and the
        // sending.
        const last = anew ? anew((await forThisPlace(salesApi.cardDetail(card.id))).card) : check;
        if (last.ok) return salesApi.applyCardOperation({ ...request, args: last.value });
        // Nothing was sent, but the card differs from the one the form was filled in for, so
        // listeners are told to refresh.
        cardsChanged.announce();
        // Throwing makes the request fail, so the refusal cannot reach the success text.
        throw new Error(last.message);
      },
      ({ autoPassed }) => (autoPassed ? '已生效。' : WAITS),
      confirm,
    );
  }

  /** For a change that needs no review. Its form checks the remark. */
  const run = (request: (urls: string[]) => Promise<unknown>) =>
    submit(
      () => request(attachment),
      () => undefined,
    );

  const remarkBlock = (
    <>
      <View style={styles.field}>
        <FieldLabel required text="备注" />
        <TextField
          multiline
          accessibilityLabel="备注"
          placeholder="请输入备注"
          maxLength={REMARK_LENGTH}
          editable={!busy}
          value={remark}
          onChangeText={setRemark}
        />
      </View>
      <OperationAttachments
        cardId={card.id}
        urls={attachment}
        disabled={busy}
        onChange={setAttachment}
        onBusy={setUploading}
      />
    </>
  );

  const submitButton = (onPress: () => void, title = '确定') => (
    <Button fullWidth title={title} loading={busy} disabled={uploading} onPress={onPress} />
  );

  return { remark, busy, uploading, apply, run, remarkBlock, submitButton };
}

/**
 * `integer` is taken out and only picks the keyboard. The other props are spread last, so a
 * caller's own placeholder or keyboardType wins over the defaults here.
 */
export function UnitInput({ integer, ...field }: ComponentProps<typeof InputField> & { integer?: boolean }) {
  return (
    <InputField
      keyboardType={integer ? 'number-pad' : 'decimal-pad'}
      placeholder={`请输入${field.label}`}
      {...field}
    />
  );
}

const styles = StyleSheet.create({
  field: { gap: 6 },
});
