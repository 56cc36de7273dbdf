import { router } from 'expo-router';

import { SettingGroup, SettingRow } from '@/components/ui';
import { requireAuth } from '@/lib/session/authStore';

/** Leads to the form in which a member tells a store what was wrong. */
export function ComplaintRow({ stadiumId }: { stadiumId: number }) {
  const params = { sid: String(stadiumId) };
  return (
    <SettingGroup>
      <SettingRow
        icon="megaphone-outline"
        label="投诉建议"
        onPress={() => requireAuth() && router.push({ pathname: '/complaint', params })}
      />
    </SettingGroup>
  );
}
