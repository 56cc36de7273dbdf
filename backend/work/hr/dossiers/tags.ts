/*
 * Keeps each employee's tags and the history of their changes in memory, by staff id. A change
 * replaces the whole list and adds one event with its reason.
 */
import { PEOPLE } from '../../../core/cast.ts';
import { refuse } from '../../../core/refusal.ts';
import { staffOf, type Staff } from '../../../core/staff.ts';
import { addEvent, type HistoryEvent } from '../../approvals/events.ts';
import { on } from '../seedSteps.ts';

const MOST_TAGS = 20;
const LONGEST_TAG = 20;

const tagged = new Map<number, { tags: string[]; events: HistoryEvent[] }>();

/**
 * Someone without an entry gets fresh arrays that are not in the map.
 */
export const tagsOf = ({ id }: Staff) => tagged.get(id) ?? { tags: [], events: [] };

export function setTags(employee: Staff, by: Staff, tags: string[], reason: string): void {
  if (tags.length > MOST_TAGS || tags.some((tag) => tag.length > LONGEST_TAG)) {
    refuse(`标签最多 ${MOST_TAGS} 个，每个最多 ${LONGEST_TAG} 字`);
  }
  // For a first change this array is not stored yet, so the `set` below is what keeps the event.
  const { events } = tagsOf(employee);
  const deed = tags.length > 0 ? `把档案标签改为「${tags.join('、')}」` : '清空档案标签';
  addEvent(events, by.id, 'tags', `${by.name}${deed}：${reason}`);
  tagged.set(employee.id, { tags, events });
}

export function seedTags(): void {
  const hr = staffOf(PEOPLE.hr);
  on(30, 11, () => setTags(staffOf(PEOPLE.coach), hr, ['二级运动员', '带教导师'], '年度人才盘点'));
  on(30, 11, () => setTags(staffOf(PEOPLE.advisor), hr, ['储备主管'], '年度人才盘点'));
}
