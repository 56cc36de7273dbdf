import { refuse } from '../core/refusal.ts';

/** Values from outside, read as the type that the route expects. */
export class Input {
  readonly values: Record<string, unknown>;

  constructor(values: unknown) {
    this.values = typeof values === 'object' && values !== null ? { ...values } : {};
  }

  has(name: string): boolean {
    return this.values[name] != null && this.values[name] !== '';
  }

  text(name: string, fallback = ''): string {
    const value = this.values[name];
    return typeof value === 'string' || typeof value === 'number' ? String(value) : fallback;
  }

  number(name: string, fallback = 0): number {
    // A list of ids must not be read as "none", which would widen a filter to everything.
    if (/^\d+(,\d+)+$/.test(this.text(name))) refuse(`参数 ${name} 只能有一个值`);
    const value = Number(this.text(name) || NaN);
    return Number.isFinite(value) ? value : fallback;
  }

  int(name: string, fallback = 0): number {
    return Math.trunc(this.number(name, fallback));
  }

  flag(name: string): boolean {
    return this.values[name] === true || ['1', 'true'].includes(this.text(name));
  }

  /** A JSON list, or a query value joined by commas. */
  list(name: string): unknown[] {
    const value = this.values[name];
    return Array.isArray(value) ? value : this.text(name).split(',').filter(Boolean);
  }

  ints(name: string): number[] {
    return this.list(name).map(Number).filter(Number.isInteger);
  }

  record(name: string): Input {
    return new Input(this.values[name]);
  }

  records(name: string): Input[] {
    return this.list(name).map((entry) => new Input(entry));
  }
}
