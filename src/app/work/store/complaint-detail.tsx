/*
 * Shows one complaint with its history of replies and status changes, and lets staff with the
 * right mark a new status or write a reply. The record comes from a single query, which is loaded
 * again after a status change so that the pill, the handler and the history agree. Replies are
 * written on another page, reached with the complaint id and, for an existing reply, the id of its
 * entry.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, Card, spacing, TextAction, textStyles } from '@/components/ui';
import { AuthorRows } from '@/components/work/coaching/AuthorRows';
import { PicturesRow } from '@/components/work/coaching/PicturesRow';
import { ComplaintStatusPill } from '@/components/work/complaints/ComplaintStatusPill';
import {
  DetailRow,
  humanDateTime,
  KV,
  MissingRecord,
  OptionSheet,
  QueryState,
  Section,
  WorkScreen,
} from '@/components/work/kit';
import { TrialAttachments } from '@/components/work/trials/TrialAttachments';
import { useAction } from '@/lib/load/useAction';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { opensMember, statusOptions } from '@/lib/work/coaching/reviews';
import {
  COMPLAINT_STATUS,
  complaintProcessStatusText,
  complaintTargetText,
} from '@/lib/work/complaints/labels';
import { complaintMarkBody, complaintReplies, mayHandleComplaints } from '@/lib/work/complaints/rules';
import * as reviewsApi from '@/lib/work/facades/reviewsApi';
import { memberHref } from '@/lib/work/members/links';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '投诉详情';
/**
 * `as const` keeps the icon name a literal type; as a plain string it would no longer match a
 * property that accepts certain icon names.
 */
const NO_COMPLAINT = { icon: 'chatbox-ellipses-outline', title: '投诉不存在' } as const;

/**
 * A missing or unusable id never reaches the query. The key starts afresh for another complaint,
 * so an open status sheet or a running action is not carried over.
 */
export default function ComplaintDetailScreen() {
  const id = routeId(useScreenParams().id);
  return id ? <Complaint key={id} id={id} /> : <MissingRecord title={TITLE} empty={NO_COMPLAINT} />;
}

function Complaint({ id }: { id: number }) {
  const portal = useWorkStore((s) => s.portal);
  // Decides on the footer and on the edit link beside replies. Without the right the page can
  // still be read in full.
  const mayHandle = useWorkStore((s) => mayHandleComplaints(s.access));
  const query = useWorkQuery(reviewsApi.complaint, [id]);
  const complaint = query.data;
  // Opens the status sheet, which sits inside the part that needs a loaded complaint, so it can
  // offer the current status as its selected value.
  const [choosing, setChoosing] = useState(false);
  const { busy, run } = useAction();

  // As it stands this opens an empty reply. Adding `processId` turns the same page into an editor
  // for that entry.
  const editor = `/work/store/complaint-reply?id=${id}`;

  // The sheet hands over a list, of which the first item counts. An empty list or the status the
  // complaint already has sends nothing: at status 2, choosing 2 ends here, while choosing 3 sends
  // a mark with 3.
  function mark([status]: number[]) {
    if (!status || status === complaint?.status) return;
    void run({
      // The same call also carries new replies; the body builder makes the difference, here with a
      // status and no text.
      request: () => reviewsApi.processComplaint(id, complaintMarkBody(status)),
      onError: '操作失败',
      reload: query.reload,
    });
  }

  // The footer waits for the complaint, because marking compares with its current status. The
  // author is a link just when `opensMember` allows it for this portal. History entries come in
  // two kinds: a reply shows its text, pictures and the status it was given, and can be edited;
  // other entries show the action taken, or a general phrase when that is empty. The section is
  // left out when there is no history.
  return (
    <WorkScreen
      title={TITLE}
      onRefresh={query.refresh}
      refreshing={query.refreshing}
      footer={
        complaint &&
        mayHandle && (
          <View style={styles.line}>
            <Button
              title="标记为"
              variant="outline"
              loading={busy}
              onPress={() => setChoosing(true)}
              style={styles.fill}
            />
            <Button title="添加回复" onPress={() => router.push(editor)} style={styles.fill} />
          </View>
        )
      }
    >
      <QueryState query={query} />
      {complaint && (
        <>
          <Card padded>
            <AuthorRows
              author={complaint}
              onOpen={
                opensMember(portal, complaint)
                  ? () => router.push(memberHref(portal, complaint.memberId))
                  : undefined
              }
            />
            <KV k="投诉对象" v={complaintTargetText(complaint)} />
            <KV k="投诉内容" v={complaint.content} />
            <PicturesRow label="投诉图片" urls={complaint.imgs} />
            <KV k="投诉时间" v={humanDateTime(complaint.createdAt, true)} />
            <DetailRow label="状态">
              <ComplaintStatusPill status={complaint.status} />
            </DetailRow>
            {!!complaint.handlerName && <KV k="处理人" v={complaint.handlerName} />}
          </Card>
          {complaint.processes.length > 0 && (
            <Section title="回复记录">
              {complaintReplies(complaint.processes).map((entry) => (
                <Card key={entry.id} padded style={styles.entry}>
                  <View style={styles.line}>
                    <Text style={[textStyles.label, styles.fill]}>{entry.userName || '员工'}</Text>
                    {entry.isReply && mayHandle && (
                      <TextAction
                        label="修改"
                        accessibilityLabel="修改这条回复"
                        onPress={() => router.push(`${editor}&processId=${entry.id}`)}
                      />
                    )}
                  </View>
                  {entry.isReply ? (
                    <>
                      <Text selectable style={styles.reply}>{`回复内容：${entry.content}`}</Text>
                      {entry.imgs.length > 0 && <TrialAttachments urls={entry.imgs} />}
                      <Text style={textStyles.captionMuted}>{complaintProcessStatusText(entry.status)}</Text>
                    </>
                  ) : (
                    <Text style={textStyles.detailMuted}>{entry.action || '更新了处理状态'}</Text>
                  )}
                  <Text style={textStyles.captionFaint}>{humanDateTime(entry.createdAt, true)}</Text>
                </Card>
              ))}
            </Section>
          )}
          <OptionSheet
            visible={choosing}
            title="修改状态"
            options={statusOptions(COMPLAINT_STATUS)}
            value={[complaint.status]}
            onChange={mark}
            onClose={() => setChoosing(false)}
          />
        </>
      )}
    </WorkScreen>
  );
}

/**
 * `line` serves both the footer and the head of a history entry. `fill` makes the two footer
 * buttons equally wide, and in an entry pushes the edit link to the far end.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: spacing.sm },
  fill: { flex: 1 },
  entry: { gap: 6 },
  reply: { ...textStyles.detail, lineHeight: 20 },
});
