import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Nav } from '@/core/feature/useNav';
import type { ViewContext } from '@/core/format/viewContext';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { type ListItem, LongList, type LongListProps } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { Frame } from '@/ui/read/Frame';
import { Header } from '@/ui/read/Header';
import type { ReadFace } from '@/ui/read/ReadBody';

import { ReadNotice } from './ReadNotice';

interface Props {
  base: { readonly ctx: ViewContext; readonly nav: Nav };
  title: string;
  read: ReadFace;
  /** Stays under the title. */
  top?: ReactNode;
  children?: ReactNode;
}

/** A page on one read. */
export const ReadPage = ({ base: { ctx, nav }, title, read, top, children }: Props) => (
  <Frame>
    <Header ctx={ctx} title={title} onBack={nav.back}>
      {top}
    </Header>
    <DockScrollView refreshControl={<PullToRefresh />} contentContainerStyle={styles.column}>
      <ReadNotice ctx={ctx} read={read} />
      {children}
    </DockScrollView>
  </Frame>
);

type ListProps<Item extends ListItem> = Props &
  Pick<LongListProps<Item>, 'data' | 'renderItem' | 'ListFooterComponent'>;

/** The same for a list, above which `children` stand. */
export function ReadListPage<Item extends ListItem>({
  base: { ctx, nav },
  title,
  read,
  top,
  children,
  ...list
}: ListProps<Item>) {
  return (
    <Frame>
      <Header ctx={ctx} title={title} onBack={nav.back}>
        {top}
      </Header>
      <LongList
        {...list}
        refreshControl={<PullToRefresh />}
        ListHeaderComponent={
          <View style={[styles.column, styles.head]}>
            <ReadNotice ctx={ctx} read={read} />
            {children}
          </View>
        }
      />
    </Frame>
  );
}

const styles = StyleSheet.create({ column: { gap: 12 }, head: { paddingBottom: 12 } });
