import { AppHeader, Empty, withRailContent } from '@/components/ui';

function MessageScreen() {
  return (
    <>
      <AppHeader title="消息" />
      <Empty icon="mail-outline" title="消息即将上线" text="聊天和通知会出现在这里" />
    </>
  );
}

export default withRailContent(MessageScreen);
