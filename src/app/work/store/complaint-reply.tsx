/*
 * Writes a reply to a complaint, or edits an earlier one when the route names a process entry.
 * Both modes share one draft of text and pictures; editing has to load the complaint first to fill
 * it, while a new reply starts with an empty draft. A successful submit returns to the complaint.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Button, Card, showAlert, spacing, TextField } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { FieldLabel, HrFeedback, ImageAttachments, QueryState, WorkScreen } from '@/components/work/kit';
import { useAction } from '@/lib/load/useAction';
import { goBackOr } from '@/lib/navigation/goBack';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { REPLY_MAX } from '@/lib/work/coaching/reviews';
import {
  COMPLAINT_REPLY_IMAGE_LIMIT,
  complaintReplyBody,
  validateComplaintReply,
} from '@/lib/work/complaints/rules';
import * as reviewsApi from '@/lib/work/facades/reviewsApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

const TITLE = '回复客户投诉';

export default function ComplaintReplyScreen() {
  const { id, processId = '' } = useScreenParams();
  // Only a string made entirely of digits selects editing: "12" becomes 12, while an absent value
  // or "12a" becomes null and gives a new reply.
  return (
    <RightsScope>
      <ReplyForm id={num(id)} processId={/^\d+$/.test(processId) ? Number(processId) : null} />
    </RightsScope>
  );
}

function ReplyForm({ id, processId }: { id: number; processId: number | null }) {
  // Being a constant, this check also tells TypeScript in `submit` that `processId` is a number on
  // the editing branch.
  const editing = processId !== null;
  // A new reply needs nothing from the server, so the query runs just for editing, and then only
  // with a positive complaint id.
  const query = useWorkQuery(reviewsApi.complaint, [id], { enabled: editing && id > 0 });
  // Null means that the text to edit has not arrived. The form stays hidden and the button
  // disabled until it does.
  const [draft, setDraft] = useState(editing ? null : { content: '', imgs: [] as string[] });
  const [uploading, setUploading] = useState(false);
  const { busy, run } = useAction();

  const entry = query.data?.processes.find((process) => process.id === processId);
  // Setting state during render is allowed here because the condition turns false at once. It also
  // means that a later reload cannot overwrite what the user has typed.
  if (!draft && entry) setDraft({ content: entry.content, imgs: entry.imgs });

  function submit() {
    if (!draft) return;
    const fault = validateComplaintReply(draft.content);
    if (fault) return void showAlert(fault);
    // The trimmed text is sent, but the field keeps what was typed if the request fails.
    const content = draft.content.trim();
    const { imgs } = draft;
    void run({
      request: () =>
        editing
          ? reviewsApi.updateComplaintProcess(id, processId, { content, imgs })
          : reviewsApi.processComplaint(id, complaintReplyBody(content, imgs)),
      // The complaint's page is the fallback for when there is no earlier page to return to, such
      // as after opening this route directly.
      onDone: () => goBackOr(`/work/store/complaint-detail?id=${id}`),
      onError: '提交失败',
    });
  }

  // The button is also disabled while pictures upload, since a submit at that moment would leave
  // them out. The message about a missing reply waits for loaded data, so it does not flash during
  // loading.
  return (
    <WorkScreen
      title={TITLE}
      footer={
        <Button
          title="确定"
          fullWidth
          loading={busy}
          disabled={uploading || !draft || id <= 0}
          onPress={submit}
        />
      }
    >
      <QueryState query={query} />
      {query.data && !entry && <HrFeedback error="这条回复不存在或已被删除" />}
      {draft && (
        <Card padded style={styles.form}>
          <FieldLabel text="回复内容" required />
          <TextField
            multiline
            accessibilityLabel="回复内容"
            placeholder="请填写回复内容"
            maxLength={REPLY_MAX}
            value={draft.content}
            onChangeText={(content) => setDraft({ ...draft, content })}
            style={styles.input}
          />
          <FieldLabel text={`图片（最多 ${COMPLAINT_REPLY_IMAGE_LIMIT} 张）`} />
          <ImageAttachments
            urls={draft.imgs}
            max={COMPLAINT_REPLY_IMAGE_LIMIT}
            disabled={busy}
            onBusy={setUploading}
            onChange={(imgs) => setDraft({ ...draft, imgs })}
          />
        </Card>
      )}
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  form: { gap: spacing.sm },
  input: { minHeight: 140 },
});
