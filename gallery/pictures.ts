import { settings } from '@/lib/settings';

const picture = (name: string) => `${settings.apiBase}/pictures/${name}.webp`;

export const AVATAR = picture('avatars/1');
export const COURTS = [1, 2, 3].map((n) => picture(`venues/tennis/${n}`));
