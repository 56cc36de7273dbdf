import { useState, type Dispatch, type SetStateAction } from 'react';

import { changesIn } from './changesIn';

type EditsState<Form> = readonly [Partial<Form>, Dispatch<SetStateAction<Partial<Form>>>];

/**
 * A form over a record that can change meanwhile, here or at a colleague's. The edits are held apart: fields that the
 * user has not touched follow the record, which is null until it has loaded. To save, put the edits over the record read
 * anew, so that no old value is sent over a new one. That read goes through `forThisMember` or `forThisPlace`. Lists to
 * which several people add are merged by `listOver`.
 *
 * In a sheet's body, hand over the `state` that holds the edits, from `useKept`.
 *
 * What the record says too is no edit: after a save and a reload, others may change it again.
 */
export function useEdits<Form extends object>(
  record: Form,
  state?: EditsState<Form>,
): readonly [form: Form, change: (fields: Partial<Form>) => void, edits: Partial<Form>];
export function useEdits<Form extends object>(
  record: Form | null | undefined,
  state?: EditsState<Form>,
): readonly [form: Form | null, change: (fields: Partial<Form>) => void, edits: Partial<Form>];
export function useEdits<Form extends object>(record: Form | null | undefined, state?: EditsState<Form>) {
  const own = useState<Partial<Form>>({});
  const [edits, setEdits] = state ?? own;
  const change = (fields: Partial<Form>) => setEdits((held) => ({ ...held, ...fields }));
  const changes = record ? changesIn(edits, record) : edits;
  if (Object.keys(changes).length < Object.keys(edits).length) setEdits(changes);
  return [record ? { ...record, ...edits } : null, change, edits] as const;
}
