import { useState } from 'react';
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
import { unlessChanged } from '@/lib/load/unlessChanged';
import { useEdits } from '@/lib/load/useEdits';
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

const ARCHIVE = hrOptions({ false: '跟进中', true: '归档保留' });

export function CandidateProfile({ row, editable, exportable, reload }: CandidateProfileProps) {
  const { id, profile } = row;
  const [{ tags, archived, ...texts }, change] = useEdits({
    education: profile.education,
    experience: profile.experience,
    tags: tagsText(profile.tags),
    archived: String(profile.archived),
  });
  const [note, setNote] = useState('');
  const action = useWorkflowAction([id, tags, archived, texts.education, texts.experience, note], reload);

  const save = () =>
    candidateApi.saveProfile(id, { ...texts, tags: typedTags(tags), archived: archived === 'true' }, note);

  const share = async (version: number) => shareText('Offer', await candidateApi.offerText(id, version));

  return (
    <HrDisclosure title="人才档案与 Offer" subtitle={profile.archived ? '已归档，保留投递历史' : undefined}>
      {editable ? (
        <>
          <HrField label="学历" value={texts.education} onChange={(education) => change({ education })} />
          <HrField
            multiline
            label="工作经历"
            value={texts.experience}
            onChange={(experience) => change({ experience })}
          />
          <HrField label="人才标签（逗号分隔）" value={tags} onChange={(typed) => change({ tags: typed })} />
          <HrField label="修改原因" value={note} onChange={setNote} />
          <HrPick
            label="人才归档"
            value={archived}
            options={ARCHIVE}
            onChange={(chosen) => change({ archived: chosen })}
          />
          <Button
            title="保存档案与变更记录"
            disabled={action.busy || !note.trim()}
            onPress={() => action.run(save, () => setNote(unlessChanged(note, '')))}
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
