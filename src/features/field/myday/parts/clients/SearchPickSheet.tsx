/*
 * Offers a long list for picking several values, narrowed by typing. The choice belongs to the
 * parent and changes at each tap; only the query is kept here, and find runs with it at every
 * draw. Clearing empties the choice and leaves the query.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { toggled } from '@/core/feature/toggled';
import { useT } from '@/core/lang/useT';
import { OptionSheet } from '@/ui/sheet/OptionSheet';

import { look } from '../../../kit/look';
import { Notice } from '../../../kit/Notice';
import { type FilterOption } from '../../model/clientFilter';
import { FilterButtons } from '../FilterButtons';

/** The country has hundreds of areas, and the sheet draws all that it is given. */
const MOST_SHOWN = 60;

interface Props {
  visible: boolean;
  title: string;
  find: (query: string) => readonly (FilterOption & { readonly label?: string })[];
  chosen: readonly string[];
  onChange: (chosen: readonly string[]) => void;
  onClose: () => void;
  onClosed: () => void;
}

/** Several choices out of a long list. */
export function SearchPickSheet({ find, chosen, onChange, onClosed, ...sheet }: Props) {
  const t = useT();
  const [query, setQuery] = useState('');
  const found = find(query);
  // A chosen value beyond the limit is kept, so it can still be seen and taken back. With 200
  // found and one chosen at index 150, 61 are drawn, in the order that find gave.
  const options = found
    .filter(({ value }, at) => at < MOST_SHOWN || chosen.includes(value))
    .map(({ value, label = value, count }) => ({
      key: value,
      label,
      count: String(count),
      selected: chosen.includes(value),
    }));
  // With 200 found and 61 drawn, the note asks for more typing; with 30 found and all drawn it is
  // false, and no notice stands.
  const note =
    found.length === 0 ? 'myDay.filter.nothing' : found.length > options.length && 'myDay.filter.typeForMore';
  return (
    <OptionSheet
      {...sheet}
      multiple
      options={options}
      search={{ value: query, onChange: setQuery, placeholder: t('myDay.filter.search') }}
      onChoose={(value) => onChange(toggled(chosen, value))}
      onClosed={() => {
        // The query is dropped only after the sheet has gone, so the list does not change while it
        // is still leaving. The parent's onClosed must follow, as the parent may be waiting for it
        // to open the next sheet.
        setQuery('');
        onClosed();
      }}
      footer={
        <View style={look.stack}>
          {note && <Notice text={t(note)} />}
          <FilterButtons onClear={() => onChange([])} onDone={sheet.onClose} />
        </View>
      }
    />
  );
}
