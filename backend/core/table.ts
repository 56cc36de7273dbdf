import { refuse } from './refusal.ts';

type Key = string | number;

class Index<T> {
  readonly #rows = new Map<Key, Set<T>>();
  readonly keyOf: (row: T) => Key | null | undefined;

  constructor(keyOf: (row: T) => Key | null | undefined) {
    this.keyOf = keyOf;
  }

  get(key: Key): T[] {
    return [...(this.#rows.get(key) ?? [])];
  }

  add(row: T): void {
    const key = this.keyOf(row);
    if (key === null || key === undefined) return;
    if (!this.#rows.get(key)?.add(row)) this.#rows.set(key, new Set([row]));
  }

  remove(row: T, key: Key | null | undefined): void {
    if (key !== null && key !== undefined) this.#rows.get(key)?.delete(row);
  }
}

/** Records of one kind, numbered in the order in which they were added. */
export class Table<T extends { id: number }> {
  readonly #rows = new Map<number, T>();
  readonly #indexes: Index<T>[] = [];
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
    for (const index of this.#indexes) index.add(row);
    return row;
  }

  /**
   * Answers a way to find the rows of one key without a scan, in the order in which they got it.
   * A row without a key is left out. A field that `keyOf` reads may change only through `update`.
   */
  index<K extends Key>(keyOf: (row: T) => K | null | undefined): (key: K) => T[] {
    const index = new Index(keyOf);
    for (const row of this.#rows.values()) index.add(row);
    this.#indexes.push(index);
    return (key) => index.get(key);
  }

  update(row: T, changes: Partial<Omit<T, 'id'>>): T {
    const before = this.#indexes.map((index) => ({ index, key: index.keyOf(row) }));
    Object.assign(row, changes);
    for (const { index, key } of before) {
      if (index.keyOf(row) === key) continue;
      index.remove(row, key);
      index.add(row);
    }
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
    const row = this.get(id);
    if (!row) return;
    for (const index of this.#indexes) index.remove(row, index.keyOf(row));
    this.#rows.delete(id);
  }
}
