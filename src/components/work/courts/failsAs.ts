import { alertError } from '@/components/ui';

/** For an action's `onError`. */
export const failsAs = (title: string) => (error: unknown) => alertError(title, error, '请重试');
