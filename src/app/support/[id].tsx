/*
 * Shows one support ticket with its messages and lets a member reply with attachments, reopen it
 * or close it. The scope in the address picks the API, and everything else goes through that
 * object. Replies and status changes share one action runner, so they have a common busy state,
 * and both end in a reload instead of editing the thread locally. The ticket's own flags decide
 * which controls are offered.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { SignedIn } from '@/components/session/SignedIn';
import { TicketAttachments } from '@/components/support/TicketAttachments';
import { TicketThread } from '@/components/support/TicketThread';
import {
  AppHeader,
  Button,
  Card,
  LoadFace,
  Screen,
  spacing,
  TextField,
  textStyles,
  useKeyboardReveal,
} from '@/components/ui';
import { DISMISS_ON_DRAG } from '@/lib/device/keyboard';
import { useAction } from '@/lib/load/useAction';
import { unlessChanged } from '@/lib/load/unlessChanged';
import { useLoad } from '@/lib/load/useLoad';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { useAuthStore } from '@/lib/session/authStore';
import { supportApiFor } from '@/lib/support/api';
import { ticketsChanged } from '@/lib/support/changes';
import { TICKET_STATUS, type SupportTicket } from '@/lib/support/types';
import { useAttachments } from '@/lib/support/useAttachments';

export default function TicketDetailScreen() {
  const params = useScreenParams();
  // This object is a dependency of the load below, so the same scope has to yield the same object
  // each time, or every render would start another read.
  const api = supportApiFor(params.scope);
  const id = num(params.id);
  // Keeps the ticket from being requested while nobody is signed in; the read starts once there is
  // a user.
  const enabled = useAuthStore((state) => state.user !== null);
  // Reading a ticket clears its unread mark, and every change is followed by a read.
  const detail = useLoad(() => api.detail(id), [api, id], { enabled, onLoaded: ticketsChanged.announce });
  const [reply, setReply] = useState('');
  const attachments = useAttachments(3);
  const { scrollRef, scrollProps, fieldProps, inputProps } = useKeyboardReveal();
  const { busy, running, run } = useAction();

  // Waits for the uploads, sends, then clears the form, in that order. If the send throws, the
  // clearing is never reached, so the text and attachments are still there for another try.
  async function postReply() {
    const urls = await attachments.settled();
    // No list of addresses means the attachments didn't settle, and the reply is not sent without
    // them. An empty list is truthy and passes, so a reply with text alone goes through.
    if (!urls || !detail.data) return;
    await api.reply(detail.data.ticket.id, reply.trim(), urls);
    // Hands over the text as it was when sending began, because the field stays editable while the
    // request runs and may hold something newer.
    setReply(unlessChanged(reply, ''));
    // Takes away just the attachments that went out with this reply, so one added in the meantime
    // is kept.
    urls.forEach(attachments.remove);
  }
  // The name lets the send button tell this action from a status change. While a ticket is being
  // closed the button is disabled through busy, but its label doesn't claim that a reply is being
  // sent.
  const send = () => run({ name: 'reply', request: postReply, onError: '发送失败', reload: detail.reload });

  // Shared by reopening and closing, which differ only in the status and the question asked first.
  // The reload fetches the ticket's flags again, so the buttons match the new status.
  const move = (status: number, title: string) =>
    run({
      confirm: { title },
      request: () => api.setStatus(id, status),
      onError: '操作失败',
      reload: detail.reload,
    });

  // Called as a plain function and not rendered as a component. A component defined in here would
  // be a new type on every render, and the text field would be remounted and lose its focus with
  // each key typed.
  const replyBox = ({ isReporter, canReopen, canClose }: SupportTicket) => (
    <Card padded {...fieldProps('reply')} style={styles.box}>
      <TextField
        multiline
        accessibilityLabel="回复"
        placeholder={isReporter ? '补充说明 / 回复开发…' : '回复提单人…'}
        maxLength={1000}
        value={reply}
        onChangeText={setReply}
        {...inputProps('reply')}
        style={styles.input}
      />
      <TicketAttachments attachments={attachments} />
      <View style={styles.actions}>
        <Button
          title={running === 'reply' ? '发送中…' : '发送'}
          icon="paper-plane"
          size="sm"
          disabled={busy || !reply.trim()}
          onPress={send}
        />
        {canReopen && (
          <Button
            title="问题还在"
            variant="soft"
            size="sm"
            onPress={() => move(TICKET_STATUS.handling, '问题还在？重新打开这条工单')}
          />
        )}
        {canClose && (
          <Button
            title="关闭工单"
            variant="outline"
            size="sm"
            onPress={() => move(TICKET_STATUS.closed, '确认关闭这条工单？')}
          />
        )}
      </View>
    </Card>
  );

  // The keyboard helper needs both its scroll props and its ref on this scroll view to bring the
  // reply field into sight. A ticket that can't be replied to gets a closing note in place of the
  // whole box, which also takes away the reopen and close buttons.
  return (
    <Screen
      scroll
      scrollProps={{ ...scrollProps, ref: scrollRef, keyboardDismissMode: DISMISS_ON_DRAG }}
      header={<AppHeader back title="工单详情" />}
    >
      {/* What was typed stays while a member signs in again, since it is held above this. */}
      <SignedIn>
        <LoadFace load={detail}>
          {({ ticket, messages }) => (
            <>
              <TicketThread ticket={ticket} messages={messages} />
              {ticket.canReply ? (
                replyBox(ticket)
              ) : (
                <Text style={styles.closed}>工单已关闭，如果问题再次出现请新建一条。</Text>
              )}
            </>
          )}
        </LoadFace>
      </SignedIn>
    </Screen>
  );
}

/**
 * The actions may wrap, since up to three buttons can stand in one row.
 */
const styles = StyleSheet.create({
  box: { gap: spacing.md },
  input: { ...textStyles.body, minHeight: 88 },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  closed: { ...textStyles.detailFaint, paddingVertical: spacing.lg, textAlign: 'center' },
});
