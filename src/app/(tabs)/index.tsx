import { AppHeader, Empty, withRailContent } from '@/components/ui';

function HomeScreen() {
  return (
    <>
      <AppHeader title="首页" />
      <Empty icon="home-outline" title="首页即将上线" text="附近的场馆、课程和活动会出现在这里" />
    </>
  );
}

export default withRailContent(HomeScreen);
