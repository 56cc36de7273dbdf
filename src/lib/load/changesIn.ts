import { sameData } from './sameData';

/** The fields that say something else than the record. */
export const changesIn = <Form extends object>(typed: Partial<Form>, record: Form) =>
  Object.fromEntries(
    Object.entries(typed).filter(([name, value]) => !sameData(value, record[name as keyof Form])),
  ) as Partial<Form>;
