import type { ViewContext } from '@/core/format/viewContext';

/** Tests: a text is its key, followed by the values that it gets. `missing` has no text. */
export const keyContext = ({
  missing,
  ...given
}: Partial<ViewContext> & { readonly missing?: string } = {}): ViewContext => ({
  t: (key, values = {}) => [key, ...Object.values(values)].join(' '),
  lang: 'ar',
  now: Date.parse('2026-03-05T07:00:00Z'),
  has: (key) => key !== missing,
  ...given,
});
