import { type ReactNode, useState } from 'react';

import { GhostButton } from '@/ui/button/GhostButton';

import { useCollect } from './useCollect';

const PAGE = 40;

interface Props<Item> {
  items: readonly Item[];
  children: (item: Item) => ReactNode;
}

/** Forty rows, and forty more at each press. A new `key` starts again. */
export function Paged<Item>({ items, children }: Props<Item>) {
  const { t } = useCollect();
  const [shown, setShown] = useState(PAGE);
  return (
    <>
      {items.slice(0, shown).map((item) => children(item))}
      {items.length > shown && <GhostButton label={t('collect.show_more')} onPress={() => setShown(shown + PAGE)} />}
    </>
  );
}
