/*
 * Collects a notice and its recipients and publishes it. Every change ends up in one form object;
 * the form and the loaded audience give the head count and whether publishing is possible, and the
 * same two are turned into the request body. Drafted text enters the form through the same edit
 * function as other input. After a successful publish the sheet closes, and the form is reset only
 * if it still matches what was sent.
 */
import { Text, View } from 'react-native';

import { Button, Sheet } from '@/components/ui';
import {
  blockStyles,
  FilterRow,
  Hint,
  HrFeedback,
  HrField,
  hrOptions,
  HrPick,
  QueryState,
  useWorkflowAction,
} from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { sameData } from '@/lib/load/sameData';
import { useEdits } from '@/lib/load/useEdits';
import { useLatest } from '@/lib/load/useLatest';
import { NOTICE_CATEGORY_TEXT } from '@/lib/work/hr/labels';
import { noticeApi } from '@/lib/work/hr/notices/api';
import {
  AFTER_PUBLISHING,
  EMPTY_NOTICE_FORM,
  NOTICE_MAX_RECIPIENTS,
  noticeBody,
  noticeReach,
  type NoticeForm,
} from '@/lib/work/hr/notices/form';
import { useAiDraft, type AiDrafting } from '@/lib/work/hr/notices/useAiDraft';
import { useAudience } from '@/lib/work/hr/notices/useAudience';

import { sheetStyles } from '../sheetStyles';
import { Check } from './Check';
import { PeoplePicker, StorePicker } from './recipientPickers';

interface NoticeSheetProps {
  visible: boolean;
  onClose: () => void;
  onPublished: () => unknown;
}

/** It stays mounted while closed, and so keeps what was typed and picked. */
export function NoticeSheet({ visible, onClose, onPublished }: NoticeSheetProps) {
  // edit takes just the fields that change and keeps the rest, which is why the pickers below can
  // pass their whole result to it.
  const [form, edit] = useEdits(EMPTY_NOTICE_FORM);
  // The sheet stays mounted when closed, so visible is how the hook learns whether it is on
  // screen.
  const { stores, people, everyone, audience } = useAudience(visible);
  const ai = useAiDraft(form, (content) => edit({ content }));
  // The list holds the visibility and each form value, so opening, closing or editing alters it.
  const publishing = useWorkflowAction([visible, ...Object.values(form)], onPublished, { saved: '' });
  const { count, overLimit, ready } = noticeReach(form, audience);
  // Always the opposite of allStaff, which makes edit({ allStaff: byStore }) a toggle: with
  // allStaff false, byStore is true and becomes the new value.
  const byStore = !form.allStaff;

  const isStill = useLatest((sent: NoticeForm) => sameData(sent, form));
  // Belongs to the render in which publish was pressed, so form here is the one that was sent,
  // while isStill compares it with the latest. If the title went from A to B during sending, the
  // sheet closes but B is kept for the next notice.
  function finish() {
    onClose();
    if (!isStill(form)) return;
    ai.forget();
    edit(AFTER_PUBLISHING);
  }

  // The count follows the current mode. A failed load of people blocks publishing by store only. A
  // running draft blocks it in both modes, as the content may still change.
  const footer = (
    <View style={sheetStyles.stack}>
      {publishing.feedback}
      <Button
        title={`${byStore ? '发布给' : '发布给全员'} ${formatNumber(count)} 人`}
        disabled={!ready || ai.busy || (byStore && !!people.error)}
        loading={publishing.busy}
        onPress={() => publishing.run(() => noticeApi.publish(noticeBody(form, audience)), finish)}
      />
    </View>
  );

  // The box for all staff also appears without loaded data when it is already ticked, so that it
  // can be unticked again. The people picker needs at least one chosen store and loaded people;
  // the store queries and pickers disappear once all staff is chosen.
  return (
    <Sheet
      visible={visible}
      placement="center"
      maxHeightRatio={0.94}
      title="发布行政通知"
      footer={footer}
      sending={publishing.sending}
      onClose={onClose}
    >
      <View style={sheetStyles.stack}>
        {(everyone.data || form.allStaff) && (
          <Check
            label={`全员通知（全部在职账号 ${formatNumber(audience.allStaffCount)} 人，含没有归属门店的）`}
            checked={form.allStaff}
            onPress={() => edit({ allStaff: byStore })}
          />
        )}
        {!everyone.data && !!everyone.error && (
          <Hint lines={0}>全员通知需由负责全部门店的人事或企业管理员发布；你可以按门店选择收件人。</Hint>
        )}
        <Check
          label="必须确认（收件人打开工作台就弹窗，确认或反馈后才能继续）"
          checked={form.mustConfirm}
          onPress={() => edit({ mustConfirm: !form.mustConfirm })}
        />
        {byStore && (
          <>
            <QueryState query={stores} />
            <StorePicker pick={form} audience={audience} onChange={edit} />
          </>
        )}
        <HrPick
          label="通知类型"
          value={form.category}
          options={hrOptions(NOTICE_CATEGORY_TEXT)}
          onChange={(category) => edit({ category })}
        />
        <HrField label="标题" value={form.title} onChange={(title) => edit({ title })} />
        <Content form={form} ai={ai} />
        <Text style={blockStyles.muted}>发布后保留原文与收件人快照，个人薪资请通过工资条发送。</Text>
        {byStore && form.stadiumIds.length > 0 && (
          <>
            <QueryState query={people} />
            {people.data && <PeoplePicker pick={form} audience={audience} onChange={edit} />}
          </>
        )}
        {overLimit && (
          <HrFeedback error={`一次最多发给 ${formatNumber(NOTICE_MAX_RECIPIENTS)} 人，请分几次发布。`} />
        )}
      </View>
    </Sheet>
  );
}

/**
 * Typing goes to ai.type and not straight to the form, so the drafting hook takes part in each
 * change. Drafting needs a title that is more than spaces; without one the button is disabled and
 * the hint below asks for the title first.
 */
function Content({ form, ai }: { form: NoticeForm; ai: AiDrafting }) {
  const hasTitle = form.title.trim() !== '';
  return (
    <>
      <HrField
        multiline
        label="内容"
        placeholder="可以自己写，也可以先写几句要点，再点「AI 帮写」"
        value={form.content}
        onChange={ai.type}
      />
      <FilterRow>
        <Button
          title={ai.applied ? '重新生成' : 'AI 帮写'}
          icon="sparkles-outline"
          variant="outline"
          size="sm"
          disabled={!hasTitle}
          loading={ai.busy}
          onPress={ai.write}
        />
        {ai.canRestore && <Button title="恢复我写的" variant="ghost" size="sm" onPress={ai.restore} />}
        {ai.busy && <Text style={blockStyles.muted}>AI 正在写，请稍等…</Text>}
      </FilterRow>
      <Text style={blockStyles.muted}>
        {hasTitle
          ? 'AI 会按标题、通知类型和你写的要点起草；它不知道具体时间、地点和金额，发布前请核对补全。'
          : '先填标题，再点「AI 帮写」。'}
      </Text>
      <HrFeedback error={ai.error} />
    </>
  );
}
