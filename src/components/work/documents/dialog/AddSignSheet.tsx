/*
 * Lets the current approver bring further people into a document's approval chain. One draft holds
 * the position, the signers, the approval mode and the note, and the controls all edit it by
 * merging changes into a copy. The signer list steers the rest: it decides who can still be
 * picked, whether a mode is asked for, and whether the sheet may be confirmed. The surrounding
 * flow sheet then runs the send through the dialog's shared action.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';

import { TextAction } from '@/components/ui';
import { blockStyles, ChoiceChips, HrField, hrOptions, HrPick, type Choice } from '@/components/work/kit';
import { moved } from '@/lib/format/moved';
import { formatNumber } from '@/lib/format/number';
import { NO_SIGNERS, sendSigners, type SignersDraft } from '@/lib/work/documents/acts';
import { FINANCE_SIGN_MODE_HINTS, FINANCE_SIGN_MODE_LABELS } from '@/lib/work/documents/labels';
import type { FinanceFlowPerson } from '@/lib/work/documents/types';
import { idOptions } from '@/lib/work/kit/options';

import { documentStyles } from '../documentStyles';
import { FlowSheet, useFlowPeople, type FlowChangeProps } from './FlowSheet';

const POSITIONS = [
  { value: 'before', label: '在我之前' },
  { value: 'after', label: '在我之后' },
] as const;

const POSITION_HINTS = { before: '他们审完后回到你继续审', after: '你同意后再交给他们审' };

export function AddSignSheet({ document, ...frame }: FlowChangeProps) {
  const query = useFlowPeople(document.id);
  // Until the people have loaded the picker is simply empty; a failed load is explained by the
  // error passed to the frame.
  const people = query.data ?? [];
  // The draft is local, so it is lost when the dialog unmounts the sheet on closing.
  const [draft, setDraft] = useState(NO_SIGNERS);
  // Merges into the draft of the current render, so two calls in one handler would lose the first
  // change. Put changes that belong together into one call.
  const edit = (changes: Partial<SignersDraft>) => setDraft({ ...draft, ...changes });
  // Chosen people leave the picker, and the Set keeps an id from being added twice: with 4 and 7
  // chosen, another 7 still gives 4, 7. The picker reports ids as text, hence the conversion to a
  // number before storing.
  const { position, mode, assigneeIds: ids } = draft;
  // Order matters only in sequential mode with at least two signers. The mode stays in the draft
  // when the list shrinks to one, so a second signer brings the numbering and move links back.
  const ordered = mode === 'seq' && ids.length > 1;

  return (
    <FlowSheet
      {...frame}
      title="加签"
      maxHeightRatio={0.9}
      confirmTitle={ids.length > 0 ? `确认加签（${formatNumber(ids.length)} 人）` : '确认加签'}
      ready={ids.length > 0}
      send={() => sendSigners(document.id, draft)}
      loadError={query.error}
    >
      <HintedChoice
        label="加在哪里"
        options={POSITIONS}
        value={position}
        hint={POSITION_HINTS[position]}
        onChange={(chosen) => edit({ position: chosen })}
      />
      <HrPick
        label="加签的人（逐个添加）"
        value=""
        options={idOptions(people.filter(({ id }) => id && !ids.includes(id)))}
        onChange={(id) => edit({ assigneeIds: [...new Set([...ids, Number(id)])] })}
      />
      <Signers
        ids={ids}
        people={people}
        ordered={ordered}
        onChange={(assigneeIds) => edit({ assigneeIds })}
      />
      {ids.length > 1 && (
        <HintedChoice
          label="审批方式"
          options={hrOptions(FINANCE_SIGN_MODE_LABELS)}
          value={mode}
          hint={`${FINANCE_SIGN_MODE_HINTS[mode]}${ordered ? '，用上移 / 下移调整顺序' : ''}`}
          onChange={(chosen) => edit({ mode: chosen })}
        />
      )}
      <HrField
        multiline
        label="加签说明（选填）"
        placeholder="请他们重点看什么"
        value={draft.note}
        onChange={(note) => edit({ note })}
      />
    </FlowSheet>
  );
}

function HintedChoice<Value extends string>({
  label,
  hint,
  ...choice
}: Choice<Value> & { label: string; hint: string }) {
  return (
    <>
      <Text style={blockStyles.muted}>{label}</Text>
      <ChoiceChips {...choice} />
      <Text style={blockStyles.muted}>{hint}</Text>
    </>
  );
}

interface SignersProps {
  ids: number[];
  people: FinanceFlowPerson[];
  ordered: boolean;
  onChange: (ids: number[]) => void;
}

function Signers({ ids, people, ordered, onChange }: SignersProps) {
  return ids.map((id, place) => {
    // An id that is not among the loaded people still gets a row, without a name, so it can be
    // removed.
    const name = people.find((person) => person.id === id)?.name ?? '';
    const link = (label: string) => ({ label, accessibilityLabel: label + name });
    // The "in" test asks whether the target is an existing index. With three signers, moving the
    // first up aims at -1 and moving the last down aims at 3; neither exists, so those links are
    // disabled.
    const movesTo = (to: number) => ({
      disabled: !(to in ids),
      // Hands a reordered list to the parent, which owns the ids; the rows keep no order of their
      // own.
      onPress: () => onChange(moved(ids, place, to)),
    });
    return (
      <View key={id} style={[blockStyles.inset, blockStyles.row]}>
        <Text style={[blockStyles.body, documentStyles.fill]}>
          {ordered ? `${place + 1}. ${name}` : name}
        </Text>
        {ordered && <TextAction {...link('上移')} {...movesTo(place - 1)} />}
        {ordered && <TextAction {...link('下移')} {...movesTo(place + 1)} />}
        <TextAction
          destructive
          {...link('移除')}
          onPress={() => onChange(ids.filter((other) => other !== id))}
        />
      </View>
    );
  });
}
