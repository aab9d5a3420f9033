/*
 * Lays out a titled, scrolling page behind SocialGate. The whole page is the gate's child, so a
 * status of hidden or forbidden takes away title bar, banner and content together. For someone who
 * is served, other statuses such as loading or error still draw the page, and telling them apart
 * is left to `children`.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ReadState } from '@/core/feature/usePathRead';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { TabPage } from '@/ui/dock/TabPage';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { TitleBar } from '@/ui/page/TitleBar';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { SocialGate } from './SocialGate';
import type { SocialBase } from './useSocialBase';

interface Props {
  base: SocialBase;
  title: string;
  /**
   * Handed on to the gate, which looks at its status; the page itself draws nothing from it.
   */
  read: ReadState;
  /** Why an action failed. It stays in sight however far the page is scrolled. */
  message: string | null;
}

/** The page of one post or one collection. */
export function SocialPage({ base: { ctx, nav }, title, read, message, children }: PropsWithChildren<Props>) {
  return (
    <SocialGate read={read}>
      <TabPage>
        <View style={styles.top}>
          <TitleBar title={title} onBack={nav.back} backLabel={ctx.t('common.back')} />
          {message ? <ErrorBanner text={message} /> : null}
        </View>
        <DockScrollView refreshControl={<PullToRefresh />}>{children}</DockScrollView>
      </TabPage>
    </SocialGate>
  );
}

const styles = StyleSheet.create({ top: { paddingHorizontal: 16, paddingBottom: 8 } });
