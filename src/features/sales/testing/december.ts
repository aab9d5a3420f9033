import { viewContext } from '@/core/format/viewContext';

export const NOW = Date.parse('2026-12-15T09:00:00Z');

export const english = (now = NOW) => viewContext(now, 'en');

export const iqd = (millions: number) => ({ amount: Math.round(millions * 1_000_000), currency: 'IQD' });

/** Without the marks that keep a name or a figure in its own direction. */
export const bare = <Value>(value: Value): Value =>
  JSON.parse(JSON.stringify(value).replaceAll(/[\u2066-\u2069]/g, ''));
