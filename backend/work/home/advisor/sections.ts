import { storeName } from '../../reports/cards.ts';

export interface Row {
  id: number;
  title: string;
  detail: string;
  stadiumId: number | null;
  amount?: number;
  /** Places that are still to be had. */
  count?: number;
  shareUrl?: string;
  saleKind?: string;
}

interface Heading {
  key: string;
  label: string;
  unit: string;
  description: string;
}

/** A tile of the advisor's day and the list behind it. Unless told otherwise, it counts its rows. */
export const section = (heading: Heading, rows: Row[], value: number | null = rows.length) => ({
  ...heading,
  value,
  rows: rows.map((row) => ({ ...row, stadiumName: row.stadiumId ? storeName(row.stadiumId) : '' })),
});

export const detailOf = (...parts: (string | false | undefined)[]) => parts.filter(Boolean).join(' · ');
