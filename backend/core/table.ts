import { refuse } from './refusal.ts';

type Key = string | number;

class Index<T> {
  readonly #rows = new Map<Key, T[]>();
  readonly keyOf: (row: T) => Key | null | undefined;

  constructor(keyOf: (row: T) => Key | null | undefined) {
    this.keyOf = keyOf;
  }

  get(key: Key): T[] {
    return this.#rows.get(key)?.slice() ?? [];
  }

  add(row: T): void {
    const key = this.keyOf(row);
    if (key === null || key === undefined) return;
    if (!this.#rows.get(key)?.push(row)) this.#rows.set(key, [row]);
  }

  remove(row: T, key: Key | null | undefined): void {
    const rows = key === null || key === undefined ? undefined : this.#rows.get(key);
    if (rows?.includes(row)) rows.splice(rows.indexOf(row), 1);
  }
}

/** Records of one kind, numbered in the order in which they were added. */
export class Table<T extends { id: number }> {
  /** How many records were added, in all tables together. */
  static added = 0;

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
    return this.adopt({ ...fields, id: fields.id ?? this.#nextId } as T);
  }

  get nextId(): number {
    return this.#nextId;
  }

  /** Keeps this very object. For the tables with thousands of seeded rows, where copying each is what a start costs. */
  adopt(row: T): T {
    const { id } = row;
    if (this.#rows.has(id)) throw new Error(`id ${id} is taken`);
    this.#rows.set(id, row);
    Table.added += 1;
    if (id >= this.#nextId) this.#nextId = id + 1;
    this.#indexes.forEach((index) => index.add(row));
    return row;
  }

  /**
   * Answers a way to find the rows of one key without a scan, in the order in which they were added or got it.
   * A row without a key is left out. A field that `keyOf` reads may change only through `update`.
   * The index is built when it is first asked, so that the seeds pay only for those that they use.
   */
  index<K extends Key>(keyOf: (row: T) => K | null | undefined): (key: K) => T[] {
    let index: Index<T> | undefined;
    return (key) => (index ??= this.#build(keyOf)).get(key);
  }

  #build(keyOf: Index<T>['keyOf']): Index<T> {
    const index = new Index(keyOf);
    this.#rows.forEach((row) => index.add(row));
    this.#indexes.push(index);
    return index;
  }

  update(row: T, changes: Partial<Omit<T, 'id'>>): T {
    const before = this.#indexes.map((index) => index.keyOf(row));
    Object.assign(row, changes);
    this.#indexes.forEach((index, position) => {
      if (index.keyOf(row) === before[position]) return;
      index.remove(row, before[position]);
      index.add(row);
    });
    return row;
  }

  get(id: number): T | undefined {
    return this.#rows.get(id);
  }

  /** The record, or a refusal. One that is not `allowed` is refused as if it did not exist. */
  need(id: number, allowed?: (row: T) => boolean): T {
    const row = this.#rows.get(id);
    return row && (!allowed || allowed(row)) ? row : refuse(this.#missing, 404);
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
