import type { ReactNode } from 'react';
import { View } from 'react-native';

import { grants, useBootstrapBody } from '@/core/feature/useBootstrapBody';
import type { CachedRead } from '@/core/feature/useCachedRead';
import type { Nav } from '@/core/feature/useNav';
import type { ViewContext } from '@/core/format/viewContext';
import { useIsOnline } from '@/core/sync/syncStore';
import { TabPage } from '@/ui/dock/TabPage';
import type { IconName } from '@/ui/icon/glyphs';
import { Loading } from '@/ui/looks/collect/Loading';
import { MessageCard } from '@/ui/looks/collect/MessageCard';
import { LeaveHome } from '@/ui/page/guard/LeaveHome';
import { TitleBar } from '@/ui/page/TitleBar';

import { EGO_CAPABILITY } from '../../links';

interface Props<Data> {
  ctx: ViewContext;
  nav: Nav;
  title: string;
  read: CachedRead<Data>;
  /** Of the card that says why there is nothing. */
  icon: IconName;
  /** Stays under the title. */
  head?: ReactNode;
  children: (data: Data) => ReactNode;
}

/** The frame of the feed's pages: for those who are served it, with one read. */
export function FeedPage<Data>({ ctx, nav, title, read, icon, head, children }: Props<Data>) {
  const bootstrap = useBootstrapBody();
  const isOnline = useIsOnline();
  const { data, failure, isLoading } = read;
  if (bootstrap === null) return null;
  // the server's refusal is newer than what the phone was told at its last start
  if (!grants(bootstrap, 'served_capabilities', EGO_CAPABILITY) || failure?.kind === 'not_served') return <LeaveHome />;
  return (
    <TabPage>
      <View style={{ gap: 8, paddingHorizontal: 16, paddingBottom: 8 }}>
        <TitleBar title={title} onBack={nav.back} backLabel={ctx.t('common.back')} />
        {head}
      </View>
      {data === undefined && isLoading && <Loading />}
      {data === undefined && failure && (
        <FeedMessage
          ctx={ctx}
          icon={icon}
          text={ctx.t(isOnline ? 'ego.failed' : 'ego.offline')}
          onRetry={read.refetch}
        />
      )}
      {data !== undefined && children(data)}
    </TabPage>
  );
}

interface MessageProps {
  ctx: ViewContext;
  icon: IconName;
  text: string;
  onRetry: () => void;
}

export const FeedMessage = ({ ctx, icon, text, onRetry }: MessageProps) => (
  <View style={{ paddingTop: 24, paddingHorizontal: 16 }}>
    <MessageCard icon={icon} body={text} action={ctx.t('today.try_again')} onAction={onRetry} />
  </View>
);
