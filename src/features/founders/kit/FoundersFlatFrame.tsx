import type { ReactElement, ReactNode } from 'react';
import { type RefreshControlProps, View, type ViewProps } from 'react-native';

import { pageInset } from '@/ui/dock/pageInset';
import { TabPage } from '@/ui/dock/TabPage';
import { CardSlice } from '@/ui/list/CardSlice';
import { LongList } from '@/ui/list/LongList';

import type { FlatFrameItem } from './flatItems';
import { hairline } from './FoundersList';

interface Props extends Pick<ViewProps, 'onLayout'> {
  items: readonly FlatFrameItem[];
  /** Scrolls with the list. */
  header?: ReactElement | null;
  /** Stays above the list. */
  top?: ReactNode;
  refreshControl?: ReactElement<RefreshControlProps>;
  /** What the items draw from besides themselves: another value draws them all again. */
  extraData?: unknown;
}

/** A screen of any length: only what is around the view is mounted. */
export const FoundersFlatFrame = ({ items, header, top, onLayout, ...list }: Props) => (
  <TabPage onLayout={onLayout}>
    {top ? <View style={pageInset}>{top}</View> : null}
    <LongList
      {...list}
      // the list is there before its data, and then mounts its whole window at once: with nine screens that took three times as long
      windowSize={3}
      data={items}
      renderItem={drawItem}
      flush={Boolean(top)}
      ListHeaderComponent={header}
    />
  </TabPage>
);

function drawItem({ item }: { item: FlatFrameItem }): ReactElement {
  if (item.kind === 'block') return <>{item.render()}</>;
  const { first, last, render } = item;
  return (
    <CardSlice first={first} last={last}>
      <View style={!first && hairline}>{render()}</View>
    </CardSlice>
  );
}
