import { AppHeader, Empty, withRailContent } from '@/components/ui';

function AssistantScreen() {
  return (
    <>
      <AppHeader title="Ralvo" />
      <Empty icon="sparkles-outline" title="运动助手即将上线" text="找场地、约教练，一句话就够" />
    </>
  );
}

export default withRailContent(AssistantScreen);
