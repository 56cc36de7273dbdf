import { http } from '@/lib/http/client';

/** Tells the backend where the member was located. Never fails. */
export async function reportMemberCity(city: string, province = ''): Promise<void> {
  if (city) await http.ask('/v1/user/locate', { city, province }).catch(() => {});
}
