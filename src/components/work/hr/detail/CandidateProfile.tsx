/*
 * Shows a candidate's talent profile, as a form or as plain text, with buttons that share the
 * recorded offers. Edits are held apart from the loaded row; saving first reads the record again
 * and lays those edits over it. Tags need extra care, being typed as one text but stored as a
 * list. Saving and sharing use one action, so they share its busy state and feedback.
 */
import { Text } from 'react-native';

import { Button } from '@/components/ui';
import {
  blockStyles,
  HrDisclosure,
  HrField,
  hrOptions,
  HrPick,
  useWorkflowAction,
} from '@/components/work/kit';
import { forThisPlace } from '@/lib/http/workSender';
import { listOver } from '@/lib/load/listOver';
import { unlessChanged } from '@/lib/load/unlessChanged';
import { useEdits } from '@/lib/load/useEdits';
import { useKept } from '@/lib/load/useKept';
import { hrApi } from '@/lib/work/hr/hrApi';
import { profileText, recordedOffers, tagsText, typedTags } from '@/lib/work/hr/profile';
import { candidateApi } from '@/lib/work/hr/recordsApi';
import { shareText } from '@/lib/work/hr/shareText';
import type { HrCandidate } from '@/lib/work/hr/types';

interface CandidateProfileProps {
  row: HrCandidate;
  editable: boolean;
  exportable: boolean;
  reload: () => unknown;
}

/**
 * The picker works with text, so archived is turned into 'true' or 'false' for it and compared
 * with 'true' on the way back.
 */
const ARCHIVE = hrOptions({ false: '跟进中', true: '归档保留' });

export function CandidateProfile({ row, editable, exportable, reload }: CandidateProfileProps) {
  const { id, profile } = row;
  /** The tags before their first edit, or as they were last saved here. */
  const [heldTags, holdTags] = useKept<string | null>('tags', null);
  // Falls back to the loaded tags only for null. A held empty text counts as a real value, meaning
  // there were no tags.
  const shownTags = heldTags ?? tagsText(profile.tags);
  const [draft, change, edits] = useEdits({ ...profile, tags: shownTags }, 'profile');
  const [note, setNote] = useKept('profile note', '');
  const action = useWorkflowAction([id, note, ...Object.values(draft)], reload);

  // Works from the profile as it is on the server now, so fields not edited here keep a
  // colleague's newer values. The loaded row serves when no candidate record comes back. For tags,
  // three lists are combined: the current ones, those before the edit and those typed. The
  // resulting list comes last in the object, so it replaces the typed text.
  async function save() {
    const record = await forThisPlace(hrApi.detail('candidates', id));
    const now = record?.section === 'candidates' ? record.profile : profile;
    const tags = listOver(now.tags, typedTags(shownTags), typedTags(draft.tags));
    await candidateApi.saveProfile(id, { ...now, ...edits, tags }, note);
  }

  function onSaved() {
    // What was just saved becomes the starting point for the next tag edit.
    holdTags(draft.tags);
    // The closure's note is the one that was sent, so a reason typed during the save is not lost.
    setNote(unlessChanged(note, ''));
  }

  const share = async (version: number) => shareText('Offer', await candidateApi.offerText(id, version));

  return (
    <HrDisclosure title="人才档案与 Offer" subtitle={profile.archived ? '已归档，保留投递历史' : undefined}>
      {editable ? (
        <>
          <HrField label="学历" value={draft.education} onChange={(education) => change({ education })} />
          <HrField
            multiline
            label="工作经历"
            value={draft.experience}
            onChange={(experience) => change({ experience })}
          />
          <HrField
            label="人才标签（逗号分隔）"
            value={draft.tags}
            onChange={(tags) => {
              // Pins the tags as they were before the first edit, so a reload midway does not
              // shift the base that save compares with. On later keystrokes this writes the same
              // text again.
              holdTags(shownTags);
              change({ tags });
            }}
          />
          <HrField label="修改原因" value={note} onChange={setNote} />
          <HrPick
            label="人才归档"
            value={String(draft.archived)}
            options={ARCHIVE}
            onChange={(chosen) => change({ archived: chosen === 'true' })}
          />
          <Button
            title="保存档案与变更记录"
            disabled={action.busy || !note.trim()}
            onPress={() => action.run(save, onSaved)}
          />
        </>
      ) : (
        <Text style={blockStyles.body}>{profileText(profile)}</Text>
      )}
      {exportable &&
        recordedOffers(row).map(({ version, title }) => (
          <Button
            key={version}
            title={title}
            variant="outline"
            size="sm"
            disabled={action.busy}
            onPress={() => action.run(() => share(version))}
          />
        ))}
      {action.feedback}
    </HrDisclosure>
  );
}
