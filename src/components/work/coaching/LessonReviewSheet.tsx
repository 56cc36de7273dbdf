/*
 * Shows one lesson review in a sheet and lets a permitted user reply to it or change its status. A
 * mode switches title, body and footer between the facts, the reply form and the status list.
 * Saved changes are laid over the review that was opened, so the sheet shows them straight away,
 * and both kinds of save announce reviewsChanged. Links in the facts close the sheet before they
 * navigate.
 */
import { router, type Href } from 'expo-router';
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import {
  Button,
  colors,
  Icon,
  Sheet,
  showAlert,
  spacing,
  TextAction,
  TextField,
  textStyles,
} from '@/components/ui';
import { DetailRow, humanDateTime, KV, Pill, Stars } from '@/components/work/kit';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { reviewsChanged } from '@/lib/work/coaching/api';
import {
  REPLY_MAX,
  replyBlockedText,
  REVIEW_STATUS,
  reviewLinks,
  reviewOverall,
  reviewPill,
  validateReply,
} from '@/lib/work/coaching/reviews';
import type { LessonReview } from '@/lib/work/coaching/types';
import * as reviewsApi from '@/lib/work/facades/reviewsApi';
import { memberHref } from '@/lib/work/members/links';
import { LESSON_RECORDS } from '@/lib/work/plans/links';
import { useWorkStore } from '@/lib/workSession/workStore';

import { AuthorRows } from './AuthorRows';
import { PicturesRow } from './PicturesRow';

/**
 * Its keys are also the type of the mode, so a new mode needs a title here and a footer below.
 */
const TITLES = { detail: '评价详情', reply: '回复用户评论', mark: '修改状态' };

interface LessonReviewSheetProps {
  opened: LessonReview;
  /**
   * Opens both actions, replying and marking; without it the footer can show why a reply is
   * blocked.
   */
  mayReply: boolean;
  onClose: () => void;
}

/** Mounted for one review. */
export function LessonReviewSheet({ opened, mayReply, onClose }: LessonReviewSheetProps) {
  const portal = useWorkStore((s) => s.portal);
  // Just the fields changed since the sheet opened. Nothing resets them when opened changes, which
  // is why the sheet has to be mounted anew for each review.
  const [saved, setSaved] = useState<Partial<LessonReview>>({});
  const [mode, setMode] = useState<keyof typeof TITLES>('detail');
  const [typed, setTyped] = useState('');
  const { busy, run } = useAction();
  // Fetched for the sake of the member's phone alone. The coach portal and anonymous reviews skip
  // the request.
  const { data: single } = useLoad(() => reviewsApi.review(opened.id), [opened.id], {
    enabled: portal !== 'coach' && !opened.anonymous,
  });
  // Later spreads win: the opened review, then saved changes, then the phone. The phone is
  // replaced only if the single review carries the full number; otherwise the spread adds nothing
  // and the opened one stays.
  const review = {
    ...opened,
    ...saved,
    ...(single?.memberPhoneFull && { memberPhone: single.memberPhone, memberPhoneFull: true }),
  };

  // Merges with earlier changes, so a reply saved after a new status keeps both, then returns to
  // the facts.
  function keep(changes: Partial<LessonReview>) {
    setSaved({ ...saved, ...changes });
    setMode('detail');
  }

  // Starts from the reply as it now stands, including one saved a moment ago, so editing continues
  // from the current text. Text from a cancelled attempt is overwritten.
  function beginReply() {
    setTyped(review.reply);
    setMode('reply');
  }

  function reply() {
    const fault = validateReply(typed);
    // A fault stops before the request and leaves the form open with its text. void drops the
    // alert's result so that the function returns nothing.
    if (fault) return void showAlert(fault);
    // The text is sent trimmed. keep receives what the request returns, so the reply fields shown
    // afterwards come from that answer and not from the typed text.
    void run({
      request: () => reviewsApi.replyReview(review.id, typed.trim()),
      announces: reviewsChanged,
      onDone: keep,
      onError: '回复失败',
    });
  }

  function mark(handleStatus: number) {
    // Choosing the current status just goes back, with no request and no announcement.
    if (handleStatus === review.handleStatus) return setMode('detail');
    void run({
      request: () => reviewsApi.markReview(review.id, handleStatus),
      announces: reviewsChanged,
      // Unlike a reply, this ignores the answer and records the chosen status itself.
      onDone: () => keep({ handleStatus }),
      onError: '操作失败',
    });
  }

  // Closes first, so that the sheet does not stay open over the page being pushed.
  function leaveFor(href: Href) {
    onClose();
    router.push(href);
  }

  const blocked = replyBlockedText(portal, review);
  const cancel = (
    <Button
      title="取消"
      variant="outline"
      disabled={busy}
      onPress={() => setMode('detail')}
      style={styles.fill}
    />
  );
  // All three footers are built on each render and the mode picks one. The mark footer has just
  // the cancel button, because pressing a status saves it at once. In detail mode the blocked text
  // is reached only when mayReply is false.
  const footers = {
    detail: mayReply ? (
      <View style={styles.line}>
        <Button title="标记为" variant="outline" onPress={() => setMode('mark')} style={styles.fill} />
        <Button title={review.reply ? '编辑回复' : '回复'} onPress={beginReply} style={styles.fill} />
      </View>
    ) : blocked ? (
      <Text style={styles.blocked}>{blocked}</Text>
    ) : undefined,
    reply: (
      <View style={styles.line}>
        {cancel}
        <Button title="确定" loading={busy} onPress={reply} style={styles.fill} />
      </View>
    ),
    mark: <View style={styles.line}>{cancel}</View>,
  };

  return (
    <Sheet
      visible
      placement="center"
      maxHeightRatio={0.88}
      title={TITLES[mode]}
      onClose={onClose}
      footer={footers[mode]}
    >
      {mode === 'detail' && <Facts review={review} onLeave={leaveFor} />}
      {mode === 'reply' && (
        <View style={styles.form}>
          <Text style={textStyles.detailMuted}>{review.content || '（无评价内容）'}</Text>
          <TextField
            multiline
            accessibilityLabel="回复内容"
            placeholder="请输入回复"
            maxLength={REPLY_MAX}
            value={typed}
            onChangeText={setTyped}
          />
        </View>
      )}
      {mode === 'mark' && (
        <View role="radiogroup">
          {REVIEW_STATUS.map(({ code, name }) => (
            <Pressable
              key={code}
              role="radio"
              aria-label={name}
              aria-checked={code === review.handleStatus}
              disabled={busy}
              onPress={() => mark(code)}
              style={styles.entry}
            >
              <Text style={code === review.handleStatus ? styles.current : textStyles.body}>{name}</Text>
              {code === review.handleStatus && <Icon name="checkmark" size={18} color={colors.primary} />}
            </Pressable>
          ))}
        </View>
      )}
    </Sheet>
  );
}

function Facts({ review, onLeave }: { review: LessonReview; onLeave: (href: Href) => void }) {
  const portal = useWorkStore((s) => s.portal);
  const links = reviewLinks(portal, review);
  const { scheduleId, scheduleName: name, scheduleDate: date } = review;
  // Joins both parts when both exist, as in 瑜伽（2024-05-01）. Without a date the name stands alone,
  // and without a name the value is falsy and the row below turns to plain KV.
  const lesson = name && date ? `${name}（${date}）` : name;
  // The date is left out of the params when it is empty, so the records page gets no blank date.
  const records = { pathname: LESSON_RECORDS, params: { scheduleId, ...(date && { date }) } };
  // Rows for a follow-up comment, a reply and a status appear only when there is one, with status
  // 0 counting as none. The coach portal gets no phone row.
  return (
    <View>
      <KV k="门店" v={review.stadiumName} />
      <AuthorRows
        author={review}
        withPhone={portal !== 'coach'}
        onOpen={links.member ? () => onLeave(memberHref(portal, review.memberId)) : undefined}
      />
      {links.lesson && lesson ? (
        <DetailRow label="课程名称">
          <TextAction
            label={lesson}
            accessibilityLabel="查看这节课的上课记录"
            onPress={() => onLeave(records)}
          />
        </DetailRow>
      ) : (
        <KV k="课程名称" v={lesson} />
      )}
      <KV k="教练/老师" v={review.coachName} />
      <DetailRow label="总体评价">
        <Stars value={reviewOverall(review)} />
      </DetailRow>
      <ScoreRow label="服务态度" score={review.serviceSatisfaction} />
      <ScoreRow label="上课收获" score={review.lessonSatisfaction} />
      <KV k="评论内容" v={review.content} />
      {!!review.reContent && <KV k="追评" v={review.reContent} />}
      <PicturesRow label="评论图片" urls={review.imgs} />
      <KV k="评论时间" v={humanDateTime(review.createdAt, true)} />
      {!!review.reply && (
        <>
          <KV k="回复内容" v={review.reply} />
          <KV k="回复时间" v={humanDateTime(review.replyTime, true)} />
        </>
      )}
      {review.handleStatus !== 0 && (
        <DetailRow label="状态">
          <Pill {...reviewPill(review.handleStatus)} />
        </DetailRow>
      )}
    </View>
  );
}

function ScoreRow({ label, score }: { label: string; score: number }) {
  // A score of 0 means not given, so the row has no value instead of showing zero stars.
  if (!score) return <KV k={label} />;
  return (
    <DetailRow label={label}>
      <Stars value={score} />
    </DetailRow>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: spacing.sm },
  fill: { flex: 1 },
  form: { gap: spacing.md },
  blocked: { ...textStyles.captionFaint, textAlign: 'center' },
  entry: { minHeight: 46, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  current: { ...textStyles.subtitle, color: colors.primary },
});
