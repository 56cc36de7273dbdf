import { AppHeader, Empty, Screen, type IconName } from '@/components/ui';

export function CaddieNotFound({ title, icon }: { title: string; icon: IconName }) {
  return (
    <Screen header={<AppHeader back title={title} />}>
      <Empty icon={icon} title="没有找到这个球童" text="返回列表重新选择" />
    </Screen>
  );
}
