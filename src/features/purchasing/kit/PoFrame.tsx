/*
 * Gives the area's screens a common frame of title, way back, tabs, filters and tracking note. The
 * read decides what the body holds: the children once it is ready, until then the placeholders or
 * the error from NoData. With a list, that body becomes the list's header, so both scroll
 * together.
 */
import type { ReactElement, ReactNode } from 'react';

import { useT } from '@/core/lang/useT';
import { StillWhileSending } from '@/ui/form/StillWhileSending';
import { LongList, type ListItem } from '@/ui/list/LongList';
import { MeFrame, type ScrollBuilder } from '@/ui/looks/me/MeFrame';
import { SectionError } from '@/ui/read/SectionError';
import { SkeletonCard } from '@/ui/read/SkeletonCard';

import { reasonKey } from '../data/failure';
import type { PoRead } from '../data/usePoRead';
import type { PoTab } from '../model/rights';
import { box } from './look';
import { PoTabs } from './PoTabs';
import { TrackingNote } from './TrackingNote';
import { usePoNav } from './usePoCtx';

export function NoData({ read }: { read: Pick<PoRead<unknown>, 'state' | 'error' | 'refresh'> }) {
  const t = useT();
  // Every state but 'error' gives the four placeholders, a ready one included, so the caller has
  // to check for that first.
  if (read.state !== 'error') return [0, 1, 2, 3].map((n) => <SkeletonCard key={n} lines={2} />);
  return (
    <SectionError
      title={t('po.couldnt_load')}
      body={t(reasonKey(read.error))}
      retry={t('po.try_again')}
      onRetry={read.refresh}
    />
  );
}

interface Props<Item> {
  title: string;
  /**
   * Left out for a screen that loads nothing: it counts as ready at once, and the frame gets no
   * refresh.
   */
  read?: PoRead<unknown>;
  tab?: PoTab;
  trailing?: ReactNode;
  /** Filters: they stay in place, and show once the read is ready. */
  top?: ReactNode;
  over?: ReactNode;
  /** A list of any length, below the children. */
  list?: { readonly items: readonly Item[]; readonly draw: (entry: { item: Item }) => ReactElement };
  children?: ReactNode;
}

export function PoFrame<Item extends ListItem>({ title, read, tab, trailing, top, over, list, children }: Props<Item>) {
  const t = useT();
  const { back } = usePoNav();
  const isReady = !read || read.state === 'ready';
  const body = <StillWhileSending style={box.stack}>{isReady ? children : <NoData read={read} />}</StillWhileSending>;
  // This stays undefined until the read is ready, so placeholders and errors are shown as the
  // frame's plain children. The refreshControl has to be handed on, because the LongList is then
  // the view that scrolls.
  const windowed: ScrollBuilder | undefined =
    list && isReady
      ? ({ refreshControl }) => (
          <LongList
            data={list.items}
            renderItem={list.draw}
            ListHeaderComponent={body}
            refreshControl={refreshControl}
          />
        )
      : undefined;
  return (
    <MeFrame
      title={title}
      onBack={back}
      backLabel={t('common.back')}
      trailing={trailing}
      refresh={read !== undefined}
      scroll={windowed}
      over={over}
      top={
        <>
          {tab && <PoTabs active={tab} />}
          {isReady && top}
          <TrackingNote />
        </>
      }
    >
      {body}
    </MeFrame>
  );
}
