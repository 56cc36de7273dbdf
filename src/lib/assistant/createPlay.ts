/*
 * Gives the entry to the form for a new play, filled in as far as the arguments allow; nothing is
 * published here. The group does not carry the city, so one that differs from the current city
 * becomes a note instead.
 */
import { joined } from '@/lib/format/text';
import { blankPlay, PLAYERS } from '@/lib/groupplay/playDraft';
import { text, type Raw } from '@/lib/read/fields';
import { sportName } from '@/lib/sports/catalogue';

import { readDays, readSport, readTime } from './readSearch';
import { currentCityName, resolveCity } from './resolvers';
import type { Found } from './types';

/** A link to the form, filled in with what is known. */
export async function createPlay(args: Raw): Promise<Found> {
  const sport = sportName(readSport(args.sport));
  // The group holds a single date, so of several days only the first is used.
  const [date] = readDays(args.date);
  const start = readTime(args.time_start);
  const city = await resolveCity(text(args.city));
  const isElsewhere = city !== undefined && city.cityName !== currentCityName();
  const { maxPlayers } = blankPlay();
  return {
    group: { kind: 'create_group', sport, date, start },
    summary: `已准备好发起球局的入口，请用户点击「去发起球局」填写时间/人数/费用并发布。
表单里已经填好：${joined([sport, date, start])}。发布不花钱，也不会连场地一起订。
总人数先放了 ${maxPlayers} 人，最低开局人数从 ${PLAYERS.min} 起。约好的同伴用自己的账号报名，也算进总人数：选「AA均摊」时，总费用按它平分`,
    notes: isElsewhere ? [`表单里的城市是${currentCityName()}，要先改成${city.cityName}`] : [],
    cards: [],
  };
}
