/*
 * Offers the choices of one filter in an OptionSheet, with a search over their labels where the
 * filter allows it. The parent owns which sheet is open; this component keeps only the search text
 * and the last sheet, which it draws until the closing slide ends.
 */
import { useState } from 'react';

import { searchIncludes } from '@/core/format/search';
import type { ViewContext } from '@/core/format/viewContext';
import { OptionSheet } from '@/ui/sheet/OptionSheet';

import type { FilterKey } from '../data/filters';
import type { OptionSheetModel } from '../model/filterBar';

interface Props {
  ctx: ViewContext;
  /** Null closes it. */
  sheet: OptionSheetModel | null;
  /** More options are on their way. */
  loading: boolean;
  onPick: (key: FilterKey, value: string) => void;
  onClose: () => void;
}

/** The choices of one filter. Each opening begins with an empty search. */
export function FilterSheet({ ctx, sheet, loading, onPick, onClose }: Props) {
  // it keeps its choices while it slides away
  const [held, setHeld] = useState(sheet);
  const [query, setQuery] = useState('');
  if (sheet && sheet !== held) {
    setHeld(sheet);
    // A sheet rebuilt for the same filter, as when more options arrive, keeps what was typed. Only
    // another key, or none held, empties the search.
    if (sheet.key !== held?.key) setQuery('');
  }
  const drawn = sheet ?? held;
  const label = ctx.t('field.search_choices');
  // An option without a value stays whatever is typed, so the choice that clears the filter can't
  // be searched away.
  const options = drawn?.options.filter((option) => !option.value || searchIncludes(option.label, query)) ?? [];
  function closed(): void {
    setHeld(null);
    setQuery('');
  }
  return (
    <OptionSheet
      visible={sheet !== null}
      title={drawn?.title}
      options={options.map(({ value, label: text, selected }) => ({ key: value, label: text, selected, count: null }))}
      search={drawn?.searchable ? { value: query, onChange: setQuery, placeholder: label } : undefined}
      loading={loading ? label : null}
      onChoose={(value) => drawn && onPick(drawn.key, value)}
      onClose={onClose}
      onClosed={closed}
    />
  );
}
