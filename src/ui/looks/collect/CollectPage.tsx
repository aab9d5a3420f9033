import { type ReactElement, type ReactNode, useState } from 'react';
import { KeyboardAvoidingView, type RefreshControlProps, StyleSheet, View } from 'react-native';
import { createStore, useStore } from 'zustand';

import { failureOf } from '@/core/feature/failureOf';
import { useNav } from '@/core/feature/useNav';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { useIsOnline } from '@/core/sync/syncStore';
import { TabPage } from '@/ui/dock/TabPage';
import { keyboardBehavior } from '@/ui/form/KeyboardAvoid';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { LeaveHome } from '@/ui/page/guard/LeaveHome';
import { TitleBar } from '@/ui/page/TitleBar';

import { CollectFooter } from './CollectFooter';
import { loadMessage } from './collectText';
import { type FooterSlot, PageFooter } from './InFooter';
import { Loading } from './Loading';
import { MessageCard } from './MessageCard';

/** What the page needs of a query. */
export interface PageQuery<Data> {
  readonly isLoading: boolean;
  readonly isError: boolean;
  readonly error: unknown;
  readonly data: Data | undefined;
  readonly isRefetching: boolean;
  refetch(): unknown;
}

interface ScrollSlot {
  readonly refreshControl: ReactElement<RefreshControlProps>;
  readonly children: ReactNode;
}

interface Props<Data> {
  ctx: ViewContext;
  title: string;
  /** Where back leads when the page was opened from outside. */
  back?: string;
  query: PageQuery<Data>;
  /** The route's scroll view: it knows the dock. */
  scroll: (slot: ScrollSlot) => ReactNode;
  trailing?: ReactNode;
  tabs?: ReactNode;
  /** Floats above the dock. */
  footer?: (data: Data) => ReactNode;
  children: (data: Data) => ReactNode;
}

/**
 * The area belongs to others: the page then leaves without a word. Not for somebody who only looks at another's app: there
 * the phone refuses, and the area may well be theirs.
 */
export function isNotForMe(error: unknown): boolean {
  const { kind, details } = failureOf(error);
  return (kind === 'forbidden' && details['reason'] !== 'view_only') || kind === 'not_served';
}

/** The frame of every collection page: one read, and what became of it. */
export function CollectPage<Data>({ ctx, title, back = '/', query, scroll, ...parts }: Props<Data>) {
  const { isLoading, isError, error, data } = query;
  const nav = useNav(false, back);
  const isOnline = useIsOnline();
  const [footerHeight, setFooterHeight] = useState(0);
  const [slot] = useState<FooterSlot>(() => createStore(() => ({ content: null })));
  const isFilled = useStore(slot, ({ content }) => Boolean(content));
  const refetch = () => void query.refetch();
  const hasFailed = isError && data === undefined;
  if (hasFailed && isNotForMe(error)) return <LeaveHome />;

  const message = hasFailed && loadMessage(ctx, error, isOnline);
  const footer = data !== undefined && (isFilled ? <SlotContent slot={slot} /> : parts.footer?.(data));
  return (
    <TabPage>
      <View style={styles.head}>
        <TitleBar title={title} onBack={nav.back} backLabel={tx(ctx, 'common.back') ?? ''} trailing={parts.trailing} />
        {parts.tabs}
      </View>
      {isLoading && data === undefined && <Loading />}
      {message ? (
        <View style={styles.message}>
          <MessageCard
            icon={isOnline ? 'alert' : 'wifioff'}
            body={message}
            action={tx(ctx, 'collect.try_again')}
            onAction={refetch}
          />
        </View>
      ) : null}
      {data !== undefined && (
        // the footer stays below the keyboard: above it there would be no room left for the field
        <KeyboardAvoidingView behavior={keyboardBehavior()} style={styles.body}>
          {scroll({
            refreshControl: <PullToRefresh />,
            children: (
              <>
                <PageFooter value={slot}>{parts.children(data)}</PageFooter>
                {/* the last line can be scrolled out from under the footer */}
                {footer ? <View style={{ height: footerHeight + 12 }} /> : null}
              </>
            ),
          })}
        </KeyboardAvoidingView>
      )}
      {footer ? <CollectFooter onHeight={setFooterHeight}>{footer}</CollectFooter> : null}
    </TabPage>
  );
}

const SlotContent = ({ slot }: { slot: FooterSlot }) => useStore(slot).content;

const styles = StyleSheet.create({
  head: { gap: 8, paddingHorizontal: 16, paddingBottom: 4 },
  message: { paddingTop: 24, paddingHorizontal: 16 },
  body: { flex: 1 },
});
