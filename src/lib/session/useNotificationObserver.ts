import { router } from 'expo-router';
import { useEffect } from 'react';

import { notifications } from '@/lib/device/notifications';
import { hasRoute } from '@/lib/navigation/routes';
import { record } from '@/lib/read/fields';

function openNamedRoute(data: unknown) {
  const { url } = record(data);
  if (typeof url === 'string' && url && hasRoute(url)) router.push(url);
}

/** Opens the screen that a tapped notification names. */
export function useNotificationObserver(): void {
  useEffect(() => notifications.onTap(openNamedRoute), []);
}
