import { refuse } from './refusal.ts';

/** Records of one kind, numbered in the order in which they were added. */
export class Table<T extends { id: number }> {
  readonly #rows = new Map<number, T>();
  readonly #missing: string;
  #nextId: number;

  /** `missing` is the refusal for an id that names no record. */
  constructor(missing: string, firstId = 1) {
    this.#missing = missing;
    this.#nextId = firstId;
  }

  /** Seeds may choose the id, so that walks can name the record. */
  add(fields: Omit<T, 'id'> & { id?: number }): T {
    const id = fields.id ?? this.#nextId;
    if (this.#rows.has(id)) throw new Error(`id ${id} is taken`);
    const row = { ...fields, id } as T;
    this.#rows.set(id, row);
    this.#nextId = Math.max(this.#nextId, id + 1);
    return row;
  }

  get(id: number): T | undefined {
    return this.#rows.get(id);
  }

  /** The record, or a refusal. One that is not `allowed` is refused as if it did not exist. */
  need(id: number, allowed: (row: T) => boolean = () => true): T {
    const row = this.get(id);
    return row && allowed(row) ? row : refuse(this.#missing, 404);
  }

  all(): T[] {
    return [...this.#rows.values()];
  }

  where(test: (row: T) => unknown): T[] {
    return this.all().filter(test);
  }

  find(test: (row: T) => unknown): T | undefined {
    return this.#rows.values().find(test);
  }

  remove(id: number): void {
    this.#rows.delete(id);
  }
}
