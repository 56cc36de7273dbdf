/*
 * Shows the work notifications page by page, unread or all, and opens a tapped one in a sheet with
 * its full text and a link to the matter it is about. Opening an unread notice marks it as read,
 * and the header marks all. Both go through mark, which on success announces inboxChanged, the
 * signal the list reloads on, and on failure sets the one error text that the list header and the
 * sheet share.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, Card, colors, font, Segmented, Sheet, spacing, textStyles } from '@/components/ui';
import { HeaderAction, Hint, HrFeedback, humanDateTime, WorkList, WorkScreen } from '@/components/work/kit';
import { errorText } from '@/lib/load/errorText';
import { createSignal } from '@/lib/load/signal';
import { hasRoute } from '@/lib/navigation/routes';
import { notificationRoute } from '@/lib/work/core/notificationRoute';
import { mayOpen } from '@/lib/work/core/screenRights';
import type { WorkNotification } from '@/lib/work/core/types';
import * as storeApi from '@/lib/work/facades/storeApi';
import { askPage } from '@/lib/work/kit/paging';
import { useWorkStore } from '@/lib/workSession/workStore';

const PAGE_SIZE = 20;

/**
 * Made once for the module, so its identity stays the same across renders and the list and mark
 * use the same signal.
 */
const inboxChanged = createSignal();

/**
 * The const assertion keeps the values as 'unread' and 'all', matching the type of the filter
 * state.
 */
const FILTERS = [
  { value: 'unread', label: '未读' },
  { value: 'all', label: '全部' },
] as const;

export default function WorkNotificationsScreen() {
  const [filter, setFilter] = useState<'unread' | 'all'>('unread');
  const [error, setError] = useState('');
  // The notice outlasts its sheet, which still shows it while it fades.
  const [notice, setNotice] = useState<WorkNotification | null>(null);
  // Kept apart from notice: closing sets this to false and leaves the notice in place.
  const [reading, setReading] = useState(false);

  // Just the unread filter is sent; for all, the status is undefined.
  const readStatus = filter === 'unread' ? filter : undefined;

  // Unguarded on purpose: marking twice does no harm, and a slow reply must not swallow the next notice's.
  const mark = (request: Promise<unknown>, fallback = '标记已读失败') =>
    request.then(
      () => {
        // Success clears an earlier failure, which also takes the retry button off the sheet. The
        // failure handler is passed to the same then, so a refused request ends as text on the
        // screen and not as an unhandled rejection; callers can drop the promise.
        setError('');
        inboxChanged.announce();
      },
      (failure: unknown) => setError(errorText(failure, fallback)),
    );

  // The sheet opens at once and does not wait for the marking, so the text is readable even when
  // that request is slow or fails.
  function open(tapped: WorkNotification) {
    setNotice(tapped);
    setReading(true);
    // The error is shared, so a failure left from another notice would otherwise appear in this
    // sheet together with its retry button.
    setError('');
    // A notice already read sends no request and so causes no reload of the list.
    if (!tapped.isRead) void mark(storeApi.markRead(tapped.id));
  }

  // Null without a notice. The link needs three things: a route for the notice, a screen that
  // exists for it, and the right to open it. If just the right is lacking, a hint takes the
  // button's place; without a route or screen neither appears.
  const route = notice && notificationRoute(notice);
  // While the rights are not loaded, the link is offered, and the page itself checks them.
  const mayFollow = useWorkStore((s) => !!route && (s.access === null || mayOpen(route, s.access, s)));

  return (
    <WorkScreen
      raw
      title="工作通知"
      right={
        <HeaderAction label="全部已读" icon="checkmark-done" onPress={() => mark(storeApi.markAllRead())} />
      }
    >
      <WorkList
        fetcher={(page) => askPage(storeApi.notifications, { readStatus, page, pageSize: PAGE_SIZE })}
        filters={[filter]}
        reloadOn={inboxChanged}
        keyExtractor={({ id }) => String(id)}
        renderItem={(item) => <NoticeRow notice={item} onPress={() => open(item)} />}
        header={
          <View style={styles.stack}>
            <HrFeedback error={error} />
            <Segmented options={FILTERS} value={filter} onChange={setFilter} />
          </View>
        }
        emptyIcon="notifications-outline"
        emptyTitle={filter === 'unread' ? '没有未读通知' : '暂无通知'}
      />
      {notice && (
        <Sheet visible={reading} placement="center" title={notice.title} onClose={() => setReading(false)}>
          <View style={styles.stack}>
            <Hint>{humanDateTime(notice.createdAt)}</Hint>
            <Text selectable style={styles.fullText}>
              {notice.content}
            </Text>
            <HrFeedback error={error} />
            {!!error && (
              <Button
                fullWidth
                title="重试标记已读"
                variant="outline"
                onPress={() => mark(storeApi.markRead(notice.id), '操作失败')}
              />
            )}
            {!!route &&
              hasRoute(route) &&
              (mayFollow ? (
                <Button
                  fullWidth
                  title="查看相关事项"
                  onPress={() => {
                    // The sheet is closed before the move, so it does not lie over the page that
                    // opens or wait there on the way back.
                    setReading(false);
                    router.push(route);
                  }}
                />
              ) : (
                <Hint lines={0}>当前账号暂无查看相关事项的权限，请切换已授权的工作端，或联系管理员。</Hint>
              ))}
          </View>
        </Sheet>
      )}
    </WorkScreen>
  );
}

/**
 * Unread shows in three ways: the bar at the edge, the dot and the bold title. Just the dot
 * carries a label, so a screen reader hears the state once.
 */
function NoticeRow({ notice, onPress }: { notice: WorkNotification; onPress: () => void }) {
  const { title, content, createdAt, isRead } = notice;
  return (
    <Card padded role="button" onPress={onPress} style={styles.card}>
      {!isRead && <View style={styles.bar} />}
      <View style={styles.head}>
        {!isRead && <View role="img" aria-label="未读" style={styles.dot} />}
        <Text numberOfLines={1} style={[styles.title, !isRead && styles.unread]}>
          {title}
        </Text>
        <Hint>{humanDateTime(createdAt)}</Hint>
      </View>
      <Text numberOfLines={3} style={styles.content}>
        {content}
      </Text>
    </Card>
  );
}

/**
 * The card clips its content, so the bar, which is placed absolutely along the left edge, follows
 * the rounded corners.
 */
const styles = StyleSheet.create({
  stack: { gap: 10 },
  fullText: { ...textStyles.body, lineHeight: 23 },
  card: { gap: 6, overflow: 'hidden' },
  bar: { position: 'absolute', top: 0, bottom: 0, left: 0, width: 3, backgroundColor: colors.primary },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: colors.accent },
  title: { ...textStyles.body, flex: 1 },
  unread: { fontWeight: font.weight.bold },
  content: { ...textStyles.detailMuted, lineHeight: 19 },
});
