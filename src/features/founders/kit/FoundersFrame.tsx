import type { PropsWithChildren, ReactElement } from 'react';
import type { RefreshControlProps } from 'react-native';

import { DockScrollView } from '@/ui/dock/DockScrollView';
import { TabPage } from '@/ui/dock/TabPage';

interface Props {
  refreshControl?: ReactElement<RefreshControlProps>;
  /** The child that stays at the top while the rest scrolls: a direct child, as fragments shift the count. */
  stickyIndex?: number;
}

/** A screen that is a plain column. A long one takes the flat frame. */
export const FoundersFrame = ({ children, refreshControl, stickyIndex }: PropsWithChildren<Props>) => (
  <TabPage>
    <DockScrollView
      refreshControl={refreshControl}
      stickyHeaderIndices={stickyIndex === undefined ? undefined : [stickyIndex]}
    >
      {children}
    </DockScrollView>
  </TabPage>
);
