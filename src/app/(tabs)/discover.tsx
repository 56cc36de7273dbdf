import { AppHeader, Empty, withRailContent } from '@/components/ui';

function DiscoverScreen() {
  return (
    <>
      <AppHeader title="发现" />
      <Empty icon="compass-outline" title="社区即将上线" text="球友的动态和干货会出现在这里" />
    </>
  );
}

export default withRailContent(DiscoverScreen);
