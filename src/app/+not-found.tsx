import { router } from 'expo-router';

import { DeadEnd } from '@/components/shell/DeadEnd';

export default function NotFoundScreen() {
  return (
    <DeadEnd
      icon="compass-outline"
      title="页面不存在"
      text="链接可能已失效，去首页看看吧"
      action="回到首页"
      onAction={() => router.dismissTo('/')}
    />
  );
}
