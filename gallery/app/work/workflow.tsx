import { useState } from 'react';
import { Text } from 'react-native';

import { Button, Chip } from '@/components/ui';
import {
  blockStyles,
  FilterRow,
  HrPanel,
  InputField,
  QueryState,
  useWorkflowAction,
  WorkflowDenied,
  WorkflowScope,
} from '@/components/work/kit';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { getNote, saveNote } from '../../api';
import { Section, Specimen } from '../../Section';

const TITLE = '门店备注';

export default function Workflow() {
  const allowed = useWorkStore(({ access }) => access?.full);
  return <WorkflowScope>{allowed ? <StoreNote /> : <WorkflowDenied title={TITLE} />}</WorkflowScope>;
}

function StoreNote() {
  const { stadiums, stadiumId, selectStadium } = useWorkStore();
  const [draft, setDraft] = useState('');
  const note = useWorkQuery(getNote, [stadiumId]);
  const { busy, run, feedback } = useWorkflowAction([stadiumId, draft], note.reload);

  const save = () =>
    run(
      () => saveNote(stadiumId, draft),
      () => setDraft(''),
    );

  return (
    <Section title={TITLE}>
      <Specimen name="WorkflowScope">
        <FilterRow>
          {stadiums.map(({ id, name }) => (
            <Chip
              key={id}
              size="sm"
              label={name}
              selected={id === stadiumId}
              onPress={() => selectStadium(id)}
            />
          ))}
        </FilterRow>
      </Specimen>
      <Specimen name="QueryState" onCard>
        <QueryState query={note} empty={!note.data} />
        {!!note.data && <Text style={blockStyles.body}>{note.data}</Text>}
      </Specimen>
      <Specimen name="useWorkflowAction">
        <HrPanel>
          <InputField label="备注" placeholder="请输入" value={draft} onChangeText={setDraft} />
          <Button title="保存" disabled={busy} onPress={save} />
          {feedback}
        </HrPanel>
      </Specimen>
    </Section>
  );
}
