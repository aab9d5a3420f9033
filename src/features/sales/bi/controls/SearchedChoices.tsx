/*
 * Shows a search box over the provinces or products that a read returns, with the chosen ones kept
 * in the list even if the read lacks them. The search runs over rows already loaded, so typing
 * does not change the path. The parent owns the choice and hears of each tap with key and label.
 */
import { useState } from 'react';
import { ActivityIndicator } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { run } from '@/core/format/names';
import { LinkButton } from '@/ui/button/LinkButton';
import { SearchBox } from '@/ui/form/SearchBox';

import { chipId } from '../../biStore';
import { useSalesData } from '../../useSalesRead';
import { hasFailed } from '../biRows';
import { Choices } from '../Choices';
import { SubLine } from '../SubLine';
import type { BiBase } from '../useBiBase';
import { dropdownRows, OptionsSchema } from './filterOptions';

interface Props {
  base: BiBase;
  dim: 'province' | 'sku';
  /** The read that lists what there is to choose. */
  path: string;
  chosen: readonly string[];
  /**
   * Keyed by chip id and not by the bare key, so a province and a product with the same key stay
   * apart.
   */
  names: Readonly<Record<string, string>>;
  onToggle: (key: string, label: string) => void;
}

/**
 * Kept outside the component so that each render passes the same object.
 */
const READ = { cache: false, optional: true } as const;

export function SearchedChoices({ base: { ctx, s }, dim, path, chosen, names, onToggle }: Props) {
  const [query, setQuery] = useState('');
  const read = useSalesData(path, OptionsSchema, READ);
  // Null while there is no data; the chosen ones are then the whole list.
  const listed = read.data ?? [];
  // what is chosen can always be taken off, also without a signal or under another brand
  const others = chosen
    .filter((key) => !listed.some((option) => option.key === key))
    .map((key) => ({ key, name: { ar: '', en: names[chipId({ dim, key })] ?? key } }));
  // by the filters in force and not by the draft, or a chip would jump from under the finger
  const choices = dropdownRows([...others, ...listed], dim === 'sku' ? s.filters.skus : s.filters.provinces, query).map(
    ({ key, name }) => ({ key, label: run(name, ctx.lang), selected: chosen.includes(key) }),
  );
  // Needs an answer and a real query: a list still loading, a failed one or an empty box is no
  // miss. Chosen entries count as well, so one that fits the query prevents the message.
  const isMiss = read.data !== null && choices.length === 0 && query.trim() !== '';
  return (
    <>
      <SearchBox
        value={query}
        onChange={setQuery}
        placeholder={ctx.t(dim === 'sku' ? 'sales.bi_search_products' : 'sales.bi_search_provinces')}
      />
      <Choices
        choices={choices}
        onPress={(key) => onToggle(key, choices.find((each) => each.key === key)?.label ?? key)}
      />
      {isMiss && <SubLine text={ctx.t('sales.bi_products_none', { q: isolate(query.trim()) })} />}
      {read.status === 'loading' && <ActivityIndicator accessibilityLabel={ctx.t('sales.bi_options_loading')} />}
      {hasFailed(read) && <LinkButton small label={ctx.t('sales.bi_options_failed')} onPress={read.refresh} />}
    </>
  );
}
