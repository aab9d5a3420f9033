import { type ComponentProps, type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import type { ViewContext } from '@/core/format/viewContext';
import { clock } from '@/platform/clock/clock';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { StillWhileSending } from '@/ui/form/StillWhileSending';
import { CollectPage, type PageQuery } from '@/ui/looks/collect/CollectPage';

import { rt, type RqKey } from '../formats';
import { RQ_PATH } from '../rqPaths';

/** What scrolls on a page: in the app a view that makes room for the dock. */
export type RqScroll = ComponentProps<typeof CollectPage>['scroll'];

const dockScroll: RqScroll = (slot) => <DockScrollView {...slot} />;

interface Props<Data> {
  /** A text of the family. */
  title: RqKey;
  query: PageQuery<Data>;
  scroll: RqScroll | undefined;
  children: (data: Data, ctx: ViewContext) => ReactNode;
}

/** The frame of every page of the family. */
export function RqPage<Data>({ title, query, scroll = dockScroll, children }: Props<Data>) {
  const [openedAt] = useState(clock.now);
  const ctx = useCtx(openedAt);
  return (
    <CollectPage ctx={ctx} title={rt(ctx)(title)} back={RQ_PATH} query={query} scroll={scroll}>
      {(data) => <StillWhileSending style={styles.body}>{children(data, ctx)}</StillWhileSending>}
    </CollectPage>
  );
}

const styles = StyleSheet.create({ body: { gap: 12 } });
