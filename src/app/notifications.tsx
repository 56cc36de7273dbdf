import { router } from 'expo-router';

import { NotificationRow } from '@/components/notifications/NotificationRow';
import { withSignIn } from '@/components/session/withSignIn';
import { AppHeader, colors, HeaderLink, PagedListView, Screen } from '@/components/ui';
import { useAction } from '@/lib/load/useAction';
import { useToday } from '@/lib/load/useNow';
import { usePagedList } from '@/lib/load/usePagedList';
import { useScreenParams } from '@/lib/navigation/pane';
import { listNotifications, markAllNotificationsRead, markNotificationRead } from '@/lib/notifications/api';
import { CATEGORY_LOOKS } from '@/lib/notifications/labels';
import { categoryOf, notificationHref } from '@/lib/notifications/rules';
import type { MemberNotification } from '@/lib/notifications/types';

// If a mark gets lost, the notice is simply unread again at the next visit, so no message is shown.
const ignore = () => {};

function NotificationsScreen() {
  const category = categoryOf(useScreenParams().category);
  const { title, empty } = CATEGORY_LOOKS[category];
  const list = usePagedList((page) => listNotifications(category, page), [category], {
    keyOf: (item) => item.id,
  });
  const today = useToday();
  const unread = list.items.filter((item) => !item.isRead).length;

  const showAsRead = (meant: (item: MemberNotification) => boolean) =>
    list.setItems((items) => items.map((item) => (meant(item) ? { ...item, isRead: true } : item)));

  const { run } = useAction();
  function markAll() {
    const request = () => {
      showAsRead(() => true);
      return markAllNotificationsRead(category);
    };
    void run({ request, onError: ignore });
  }

  function open(item: MemberNotification) {
    if (!item.isRead) {
      showAsRead(({ id }) => id === item.id);
      markNotificationRead(item).catch(ignore);
    }
    const href = notificationHref(item);
    if (href) router.push(href);
  }

  const header = (
    <AppHeader
      back
      title={title}
      subtitle={unread > 0 ? `${unread} 条未读` : undefined}
      right={unread > 0 && <HeaderLink title="全部已读" onPress={markAll} />}
    />
  );

  return (
    <Screen header={header} background={colors.surface}>
      <PagedListView
        list={list}
        keyExtractor={(item) => item.id}
        renderItem={({ item }) => <NotificationRow item={item} today={today} onOpen={open} />}
        empty={empty}
        loadingText="加载中..."
        onEndReachedThreshold={0.4}
      />
    </Screen>
  );
}

export default withSignIn('通知', NotificationsScreen);
