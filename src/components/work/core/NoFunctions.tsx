import { Empty } from '@/components/ui';

export function NoFunctions() {
  return <Empty icon="grid-outline" title="暂无可用功能" text="这个工作台的功能还没有在 App 中开放" />;
}
