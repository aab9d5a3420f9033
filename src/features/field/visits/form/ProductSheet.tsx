/*
 * Lets the user search the product catalogue and tick names in a sheet. Each tap goes straight to
 * the parent through `onToggle`, so the button in the footer only closes the sheet and there is
 * nothing to confirm or undo.
 */
import { useState } from 'react';

import { isolate } from '@/core/format/bidi';
import { searchIncludes } from '@/core/format/search';
import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';

import { useCrmProducts, useRecentProductsForClient } from '../../clientbook/pickLists';
import { Hint } from '../../kit/captions';
import { CheckRow } from '../../kit/CheckRow';
import { SearchList } from '../../kit/SearchList';
import { Sheet } from '../../kit/Sheet';

/** A sheet mounts all its rows. The search finds the rest. */
const MOST_ROWS = 60;

interface ListProps {
  clientId: string;
  selected: readonly string[];
  onToggle: (name: string) => void;
}

function Catalogue({ clientId, selected, onToggle }: ListProps) {
  const t = useT();
  const query = useCrmProducts();
  // Until the recent products arrive, or if they cannot be read, the list simply has no stars and
  // keeps the catalogue's order.
  const { data: recent = [] } = useRecentProductsForClient(clientId);
  const [text, setText] = useState('');
  // Recent products come first: for a recent b and another a the comparison gives 1 - 0, which
  // puts b ahead. The sort is stable, so each group keeps its catalogue order.
  const found = (query.data ?? [])
    .filter(({ name }) => searchIncludes(name, text))
    .toSorted((a, b) => Number(recent.includes(b.name)) - Number(recent.includes(a.name)));
  // Cut after sorting, so recent products are the last to lose their place. With 60 matches no
  // hint appears; with 61 one row is left out and the hint says there are more.
  const rows = found
    .slice(0, MOST_ROWS)
    .map(({ name, category }) => (
      <CheckRow
        key={name}
        title={isolate(name)}
        sub={category}
        selected={selected.includes(name)}
        end={recent.includes(name) && <GlassIcon name="star" size={14} color={GX.amber} />}
        says={recent.includes(name) ? t('visit.products.recent') : null}
        onPress={() => onToggle(name)}
      />
    ));
  // A failed refresh counts as an error only when there is no earlier catalogue to show.
  return (
    <>
      <SearchList
        label={t('visit.products.search')}
        text={text}
        onText={setText}
        query={{ isLoading: query.isLoading, isError: query.isError && !query.data }}
        failed={t('visit.products.failed')}
        none={t('visit.nothingFound')}
        rows={rows}
      />
      <Hint text={found.length > MOST_ROWS && t('visit.products.more')} />
    </>
  );
}

export function ProductSheet({
  title,
  visible,
  onClose,
  ...list
}: ListProps & { title: string; visible: boolean; onClose: () => void }) {
  const t = useT();
  return (
    <Sheet
      title={title}
      visible={visible}
      onClose={onClose}
      footer={<GlassCta dark label={t('visit.pickDone')} onPress={onClose} />}
    >
      <Catalogue {...list} />
    </Sheet>
  );
}
