// The members whom the platform has certified as talents or stars, as their own list shows them.

import { members } from '../../core/people.ts';
import { Table } from '../../core/table.ts';
import { platformPage } from '../../http/paging.ts';
import type { Routes } from '../../http/subject.ts';
import { districts } from '../../services/location/areas.ts';
import { matchProfileOf } from '../buddy/records.ts';
import { certifiedAs, type Certification } from './identities.ts';
import { memberRow } from './memberWire.ts';

/** What the platform's editors have written about a talent; `id` is the member's. A new talent has none yet. */
export interface TalentPortrait {
  id: number;
  title: string;
  haunt: string;
  tags: string[];
  story: string;
  reason: string;
}

export const talentPortraits = new Table<TalentPortrait>('达人不存在');

const talents = () => [...certifiedAs('star'), ...certifiedAs('talent')].sort((a, b) => a.id - b.id);

/** This list names a municipality by its city level: 110100, where the rest of the platform says 110000. */
const cityCodeOf = (name: string) =>
  districts.find(({ city }) => city.name === name)?.city.code.replace(/0000$/, '0100') ?? '';

function talentRow({ id, memberId, role, label }: Certification) {
  const { nickname, avatar, bio, follower_count, post_count, like_count } = memberRow(memberId, 0);
  const { city } = members.need(memberId);
  const portrait = talentPortraits.get(memberId);
  return {
    id,
    member_id: memberId,
    name: nickname,
    avatar,
    identity_type: role,
    identity_label: label || undefined,
    role_title: portrait?.title,
    city_name: city.replace(/市$/, ''),
    city_code: cityCodeOf(city),
    location_name: portrait?.haunt,
    sports: matchProfileOf(memberId).sports.map(({ name }) => name),
    tags: portrait?.tags,
    follower_count,
    post_count,
    like_count,
    intro: bio,
    detailed_intro: portrait?.story,
    verified_reason: portrait?.reason,
  };
}

export const talentRoutes: Routes = {
  'GET /v1/platform/community/talents'(call) {
    const { rows, page } = platformPage(call, talents());
    return { items: rows.map(talentRow), page };
  },

  'GET /v1/platform/community/talents/:id'(call) {
    const talent = talents().find(({ id }) => id === call.int('id'));
    return talent ? talentRow(talent) : null;
  },
};
