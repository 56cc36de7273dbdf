import { changesIn } from './changesIn';
import { useKept } from './useKept';

/**
 * A form over a record that can change meanwhile, here or at a colleague's. The edits are held apart: fields that the
 * user has not touched follow the record, which is null until it has loaded. To save, put the edits over the record read
 * anew, so that no old value is sent over a new one. That read goes through `forThisMember` or `forThisPlace`. Lists to
 * which several people add are merged by `listOver`.
 *
 * In a sheet's body it takes a name, like `useKept`.
 *
 * What the record says too is no edit: after a save and a reload, others may change it again.
 */
export function useEdits<Form extends object>(
  record: Form,
  name?: string,
): readonly [form: Form, change: (fields: Partial<Form>) => void, edits: Partial<Form>];
export function useEdits<Form extends object>(
  record: Form | null | undefined,
  name?: string,
): readonly [form: Form | null, change: (fields: Partial<Form>) => void, edits: Partial<Form>];
export function useEdits<Form extends object>(record: Form | null | undefined, name = '') {
  const [edits, setEdits] = useKept<Partial<Form>>(name, {});
  const change = (fields: Partial<Form>) => setEdits((held) => ({ ...held, ...fields }));
  const changes = record ? changesIn(edits, record) : edits;
  if (Object.keys(changes).length < Object.keys(edits).length) setEdits(changes);
  return [record ? { ...record, ...edits } : null, change, edits] as const;
}
