/*
 * Shows an employee's dossier in a sheet: profile, tags, related records and a timeline. Dossier
 * owns the query, the tag draft and the saving action, and passes them down, so the sheet's footer
 * and the tag form reflect the same save. Saving reads the dossier again before it writes, then
 * reloads the query and calls the parent's onSaved. Opening a related record closes the sheet and
 * moves to that record's page.
 */
import { router, type Href } from 'expo-router';
import { useState, type Dispatch, type SetStateAction } from 'react';
import { Text, View } from 'react-native';

import { Button, Sheet } from '@/components/ui';
import { EventHistory } from '@/components/work/approvals/EventHistory';
import {
  blockStyles,
  HrDisclosure,
  HrField,
  HrPanel,
  humanDateTime,
  QueryState,
  useWorkflowAction,
  type WorkflowAction,
} from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { forThisPlace } from '@/lib/http/workSender';
import { clearSent } from '@/lib/load/clearSent';
import { listOver } from '@/lib/load/listOver';
import { dossierApi } from '@/lib/work/hr/dossiers/api';
import { profileLines, timelineOf } from '@/lib/work/hr/dossiers/texts';
import type { EmployeeDossier } from '@/lib/work/hr/dossiers/types';
import { CANDIDATE_STAGES, CASE_STATUS, CASE_TYPES, codeText } from '@/lib/work/hr/labels';
import { officeCan } from '@/lib/work/hr/officeRights';
import { tagsText, typedTags } from '@/lib/work/hr/profile';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { sheetStyles } from '../sheetStyles';

interface DossierProps {
  id: number;
  onClose: () => void;
  onSaved: () => unknown;
}

/**
 * Holds the typed text next to the list it started from, so a save can tell the editor's own
 * changes from those made elsewhere.
 */
interface TagDraft {
  /** Null until something is typed. */
  tags: string | null;
  /** The tags as they were when that began, or when they were last saved here. */
  shown: string[];
  /**
   * Required for saving; one made of blanks leaves the button disabled.
   */
  reason: string;
}

/**
 * tags is null and not '', because an empty text is a valid edit that clears the field.
 */
const NO_TAG_EDIT: TagDraft = { tags: null, shown: [], reason: '' };

export function Dossier({ id, onClose, onSaved }: DossierProps) {
  const query = useWorkQuery(dossierApi.read, [id], { cached: true });
  const [draft, setDraft] = useState(NO_TAG_EDIT);
  // The dossier is reloaded before onSaved is called, and a rejected reload skips that call.
  const saving = useWorkflowAction([draft], () => query.reload().then(onSaved));
  const dossier = query.data;

  // Closes the sheet first, so it does not stay open over the page that is pushed.
  function leaveFor(href: Href) {
    onClose();
    router.push(href);
  }

  return (
    <Sheet
      visible
      placement="center"
      maxHeightRatio={0.94}
      title={dossier?.profile.name || '员工档案'}
      footer={saving.feedback}
      sending={saving.sending}
      onClose={onClose}
    >
      <View style={sheetStyles.stack}>
        <QueryState query={query} />
        {dossier && (
          <>
            <HrPanel title="基本资料">
              {profileLines(dossier).map((line) => (
                <Text key={line} selectable style={blockStyles.body}>
                  {line}
                </Text>
              ))}
            </HrPanel>
            <Tags id={id} tags={dossier.profile.tags} draft={draft} onChange={setDraft} saving={saving} />
            <Records dossier={dossier} onOpen={leaveFor} />
            <EventHistory
              title="员工历程"
              events={timelineOf(dossier)}
              line={({ at, note }) => (
                <View style={blockStyles.inset}>
                  <Text style={blockStyles.muted}>{humanDateTime(at)}</Text>
                  <Text style={blockStyles.body}>{note}</Text>
                </View>
              )}
            />
          </>
        )}
      </View>
    </Sheet>
  );
}

interface TagsProps {
  id: number;
  tags: string[];
  draft: TagDraft;
  onChange: Dispatch<SetStateAction<TagDraft>>;
  saving: WorkflowAction;
}

function Tags({ id, tags, draft, onChange, saving }: TagsProps) {
  const canEdit = useWorkStore((s) => officeCan(s.access, 'cases', 'edit'));
  const { reason } = draft;
  // The ?? keeps a cleared field empty: '' counts as typed, and only null shows the stored tags.
  const typed = draft.tags ?? tagsText(tags);
  // Follows the stored tags until typing begins. The first keystroke writes this list into the
  // draft, and a later reload no longer moves it.
  const shown = draft.tags === null ? tags : draft.shown;

  // Takes the typed text and the starting list from the render of the press, so typing during the
  // request does not alter what is sent.
  function save() {
    const sent = typedTags(typed);
    return saving.run(
      async () => {
        // Reads the tags afresh, since the ones on screen may come from the cache or have been
        // changed by someone else meanwhile.
        const { profile } = await forThisPlace(dossierApi.read(id));
        // listOver gets three lists: the tags stored now, those the edit began from, and those
        // wanted. If the edit began from [A] and asks for [A, B] while the store holds [A, C], it
        // has what it needs to see that B is the change made here.
        await dossierApi.saveTags(id, listOver(profile.tags, shown, sent), reason);
      },
      () => onChange((now) => ({ ...clearSent(draft, { reason: '' })(now), shown: sent })),
    );
  }

  return (
    <HrDisclosure title="档案标签" subtitle={joined(tags) || '暂无标签'}>
      {canEdit && (
        <>
          <HrField
            label="标签（逗号分隔）"
            value={typed}
            onChange={(text) => onChange({ ...draft, shown, tags: text })}
          />
          <HrField
            label="修改原因"
            value={reason}
            onChange={(text) => onChange({ ...draft, reason: text })}
          />
          <Button title="保存标签" disabled={!reason.trim()} loading={saving.busy} onPress={save} />
        </>
      )}
    </HrDisclosure>
  );
}

/**
 * Two visibility flags govern the recruitment and item parts separately; the cases are listed
 * without such a check.
 */
function Records({ dossier, onOpen }: { dossier: EmployeeDossier; onOpen: (href: Href) => void }) {
  const { cases, candidates, holdings, visibility } = dossier;
  // A part without permission says so, which keeps it apart from an empty one. The shared "no
  // records" line needs both permissions and a total of 0: no candidates and 2 holdings give 2, so
  // it stays away.
  return (
    <>
      <HrPanel title="员工流程">
        {cases.map(({ id, type, status, effectiveDate }) => (
          <Button
            key={id}
            title={joined([codeText(CASE_TYPES, type), codeText(CASE_STATUS, status), effectiveDate])}
            variant="outline"
            onPress={() => onOpen(`/work/hr/cases?id=${id}`)}
          />
        ))}
        {cases.length === 0 && <Text style={blockStyles.muted}>暂无流程记录</Text>}
      </HrPanel>
      <HrDisclosure title="招聘与物品">
        {visibility.recruitment ? (
          candidates.map(({ id, position, stage }) => (
            <Button
              key={id}
              title={`${position} · ${codeText(CANDIDATE_STAGES, stage)}`}
              variant="outline"
              onPress={() => onOpen(`/work/hr/candidates?id=${id}`)}
            />
          ))
        ) : (
          <Text style={blockStyles.muted}>招聘记录需另行授权</Text>
        )}
        {visibility.items ? (
          holdings.map(({ itemId, name, quantity, unit }) => (
            <Text key={itemId} style={blockStyles.body}>{`${name} · 持有 ${quantity} ${unit}`}</Text>
          ))
        ) : (
          <Text style={blockStyles.muted}>物品记录需另行授权</Text>
        )}
        {visibility.recruitment && visibility.items && candidates.length + holdings.length === 0 && (
          <Text style={blockStyles.muted}>暂无招聘与物品记录</Text>
        )}
      </HrDisclosure>
    </>
  );
}
