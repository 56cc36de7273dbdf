/*
 * Lets the user choose recipients in two steps, stores first and then people within them. Neither
 * picker keeps the selection: a press produces a new pick, which goes to onChange, and the caller
 * passes it back in. Both work on the same pick, so a change of stores reaches the people picker
 * at the next render.
 */
import { Button } from '@/components/ui';
import { ChipOptionGroup, HrDisclosure, pickedOptionsText } from '@/components/work/kit';
import type { Audience } from '@/lib/work/hr/notices/form';
import {
  allNoticeCampuses,
  noticeEveryoneEverywhere,
  noticeEveryonePicked,
  noticeGroups,
  noticeRecipientIds,
  toggleAllNoticeCampuses,
  toggleNoticeCampus,
  toggleNoticeEveryone,
  toggleNoticePerson,
  type NoticePick,
} from '@/lib/work/hr/notices/recipients';
import { groupSubtitle } from '@/lib/work/hr/notices/texts';

import { sheetStyles } from '../sheetStyles';
import { Check } from './Check';

interface PickerProps {
  pick: NoticePick;
  audience: Audience;
  onChange: (pick: NoticePick) => void;
}

export function StorePicker({ pick, audience: { stores }, onChange }: PickerProps) {
  // The ids of all offered stores. They give the total in the title, as in 2 / 5, and define what
  // choosing all stores means. With none on offer the picker draws nothing.
  const ids = stores.map(({ id }) => id);
  if (ids.length === 0) return null;
  // The button builds its pick from the store ids alone, so earlier choices play no part in it.
  // The checkbox and the chips start from the current pick.
  return (
    <HrDisclosure
      initialOpen
      title={`收件门店 · 已选 ${pick.stadiumIds.length} / ${ids.length}`}
      subtitle={pickedOptionsText(stores, pick.stadiumIds, '')}
    >
      <Button
        title="全部门店、全部员工"
        variant="outline"
        size="sm"
        style={sheetStyles.start}
        onPress={() => onChange(noticeEveryoneEverywhere(ids))}
      />
      <Check
        label="全部门店"
        checked={allNoticeCampuses(pick, ids)}
        onPress={() => onChange(toggleAllNoticeCampuses(pick, ids))}
      />
      <ChipOptionGroup
        multiple
        kind="stadium"
        summary={false}
        searchPlaceholder="输入门店名称搜索"
        options={stores}
        selected={pick.stadiumIds}
        onPress={(id) => onChange(toggleNoticeCampus(pick, id))}
      />
    </HrDisclosure>
  );
}

export function PeoplePicker({ pick, audience: { stores, people }, onChange }: PickerProps) {
  const groups = noticeGroups(stores, people, pick);
  // Used for the subtitles and the selected chips of all groups, so the two can't disagree.
  const recipientIds = noticeRecipientIds(pick, people);
  // Counts on a copy of the pick with everyone switched on, so the label tells how many people the
  // box would reach, not how many are picked now. If the chosen stores have 12 people and 3 are
  // picked, it says 12.
  const headcount = noticeRecipientIds({ ...pick, everyone: true }, people).length;
  return (
    <>
      <Check
        label={`所选门店的全部员工（${headcount} 人）`}
        checked={noticeEveryonePicked(pick, people)}
        onPress={() => onChange(toggleNoticeEveryone(pick, people))}
      />
      {groups.map((group) => (
        <HrDisclosure key={group.id} title={group.name} subtitle={groupSubtitle(group, recipientIds)}>
          {group.people.length > 0 && (
            <ChipOptionGroup
              multiple
              kind="staff"
              summary={false}
              searchPlaceholder="输入员工姓名搜索"
              options={group.people}
              selected={recipientIds}
              onPress={(id) => onChange(toggleNoticePerson(pick, people, id))}
            />
          )}
        </HrDisclosure>
      ))}
    </>
  );
}
