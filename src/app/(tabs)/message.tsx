import { router } from 'expo-router';

import { ConversationRow } from '@/components/chat/ConversationRow';
import { CategoryEntries } from '@/components/notifications/CategoryEntries';
import { PermissionBanner } from '@/components/notifications/PermissionBanner';
import { withSplitView } from '@/components/shell/withSplitView';
import {
  AppHeader,
  Button,
  colors,
  Empty,
  List,
  LoadError,
  Loading,
  Screen,
  showAlert,
  withRailContent,
} from '@/components/ui';
import { markChatRead } from '@/lib/chat/api';
import { handOverChat } from '@/lib/chat/target';
import type { ChatConversation } from '@/lib/chat/types';
import { useInbox } from '@/lib/chat/useInbox';
import { usePaneNav, useSplitAutoOpen } from '@/lib/navigation/pane';
import { useAuthStore } from '@/lib/session/authStore';

function MessageScreen() {
  const nav = usePaneNav();
  const hydrated = useAuthStore((state) => state.hydrated);
  const inbox = useInbox();
  const [first] = inbox.conversations;
  const ready = hydrated && !inbox.loading;

  function enter(conversation: ChatConversation) {
    inbox.countAsRead(conversation);
    void markChatRead(conversation);
    return handOverChat(conversation, conversation.name);
  }
  useSplitAutoOpen(first && (() => enter(first)), ready);

  const offerRemoval = (conversation: ChatConversation) =>
    showAlert('删除联系人', `确定删除与「${conversation.name}」的会话吗？`, [
      { text: '取消', style: 'cancel' },
      { text: '保留聊天记录', onPress: () => inbox.doHide(conversation) },
      { text: '删除聊天记录', style: 'destructive', onPress: () => inbox.clear(conversation) },
    ]);

  function placeholder() {
    if (!ready) return <Loading />;
    if (inbox.failed) return <LoadError error="请检查网络后重试" onRetry={inbox.refresh} />;
    if (inbox.signedIn) {
      return (
        <Empty icon="chatbubbles-outline" title="暂无聊天消息" text="去场馆/教练主页点「咨询」开始聊天" />
      );
    }
    return (
      <Empty icon="chatbubbles-outline" title="登录后查看消息" text="与球友、教练、商家实时沟通">
        <Button title="去登录" onPress={() => router.push('/login')} />
      </Empty>
    );
  }

  return (
    <Screen header={<AppHeader title="消息" />} background={colors.surface}>
      <List
        data={inbox.conversations}
        keyExtractor={(conversation) => conversation.key}
        renderItem={({ item }) => (
          <ConversationRow
            conversation={item}
            onOpen={(row) => nav.push(enter(row))}
            onRemove={offerRemoval}
          />
        )}
        ListHeaderComponent={
          <>
            <PermissionBanner />
            <CategoryEntries summary={inbox.summary} />
          </>
        }
        ListEmptyComponent={placeholder()}
        refreshing={inbox.refreshing}
        onRefresh={inbox.signedIn ? inbox.refresh : undefined}
      />
    </Screen>
  );
}

const SplitInbox = withSplitView(MessageScreen);

/**
 * The tab stays mounted after a sign-out, and its pane would still name the people whom the last member talked with.
 */
function MembersInbox() {
  return <SplitInbox key={useAuthStore((state) => state.user?.userId)} />;
}

export default withRailContent(MembersInbox);
