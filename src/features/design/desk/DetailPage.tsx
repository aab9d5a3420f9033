import type { PropsWithChildren } from 'react';

import type { ReadState } from '@/core/feature/usePathRead';
import type { ViewContext } from '@/core/format/viewContext';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { pageInset } from '@/ui/dock/pageInset';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { Frame } from '@/ui/read/Frame';
import { Header } from '@/ui/read/Header';
import { Toast } from '@/ui/status/Toast';

import { StaleLine, Unread } from './Unread';

interface Props {
  readonly ctx: ViewContext;
  readonly title: string;
  readonly onBack: () => void;
  readonly read: ReadState;
  /** Passes by at the foot of the page. */
  readonly toast: string | null;
  readonly onToastDone: () => void;
}

/** The page of one request, the requester's or the studio's. */
export const DetailPage = ({ ctx, title, onBack, read, toast, onToastDone, children }: PropsWithChildren<Props>) => (
  <Frame>
    <Header ctx={ctx} title={title} onBack={onBack} />
    <DockScrollView
      contentContainerStyle={[pageInset, { gap: 16 }]}
      keyboardShouldPersistTaps="handled"
      refreshControl={<PullToRefresh />}
    >
      <StaleLine ctx={ctx} read={read} />
      <Unread ctx={ctx} read={read} />
      {children}
    </DockScrollView>
    <Toast text={toast} onDone={onToastDone} />
  </Frame>
);
