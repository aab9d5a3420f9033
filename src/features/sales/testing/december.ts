import { viewContext } from '@/core/format/viewContext';

export const NOW = Date.parse('2026-12-15T09:00:00Z');

export const english = (now = NOW, readAt = now) => ({ ...viewContext(now, 'en'), readAt });

export const iqd = (millions: number) => ({ amount: Math.round(millions * 1_000_000), currency: 'IQD' });

/** Without the marks that keep a name or a figure in its own direction. */
export const bare = <Value>(value: Value): Value =>
  JSON.parse(JSON.stringify(value).replaceAll(/[\u2066-\u2069]/g, ''));

/** December on New Year's Day: as it was read on the 27th, and as it is read now. */
export const newYear = () =>
  ['2026-12-27T09:00:00Z', '2027-01-01T06:00:00Z'].map((readAt) =>
    english(Date.parse('2027-01-01T06:00:00Z'), Date.parse(readAt)),
  );
