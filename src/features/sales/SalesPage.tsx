import { type ReactNode, useMemo } from 'react';

import type { ItemHandlers, ReadItem } from '@/ui/read/cells/readItem';
import { Frame } from '@/ui/read/Frame';
import { Header } from '@/ui/read/Header';
import { ReadBody, type ReadFace } from '@/ui/read/ReadBody';

import type { SalesBase } from './useSalesBase';

interface Props extends Partial<Omit<ItemHandlers, 'open'>> {
  base: Pick<SalesBase, 'ctx' | 'nav'>;
  title: string | null | undefined;
  read: ReadFace;
  items: readonly ReadItem[] | null | undefined;
  notFound?: readonly ReadItem[] | 'card' | null;
  trailing?: ReactNode;
  /** Filters and switches under the title, and the screen's sheets. */
  children?: ReactNode;
}

const nothing = () => undefined;

/** A plain sales screen on one read. Keep `chip`, `action` and `toggle` the same functions, or every row draws again. */
export function SalesPage({ base: { ctx, nav }, title, read, items, notFound, trailing, children, ...on }: Props) {
  const { chip = nothing, action = nothing, toggle = nothing } = on;
  const handlers = useMemo(() => ({ open: nav.open, chip, action, toggle }), [nav, chip, action, toggle]);
  return (
    <Frame>
      <Header ctx={ctx} title={title ?? ''} onBack={nav.back} trailing={trailing}>
        {children}
      </Header>
      <ReadBody ctx={ctx} read={read} items={items ?? null} notFound={notFound} handlers={handlers} inert={nav.inert} />
    </Frame>
  );
}
