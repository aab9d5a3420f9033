import type { ReactNode } from 'react';

import type { ScreenRead } from '@/core/feature/useScreenRead';
import type { TextKey } from '@/core/lang/i18n';
import { StillWhileSending } from '@/ui/form/StillWhileSending';
import { dockScroll } from '@/ui/looks/me/dockScroll';
import { MeFrame } from '@/ui/looks/me/MeFrame';
import { OfflineLine } from '@/ui/read/OfflineLine';
import { SectionError } from '@/ui/read/SectionError';
import { SkeletonCard } from '@/ui/read/SkeletonCard';

import { layout } from './layout';
import { QuietCard } from './QuietCard';
import type { TeamScreen } from './useTeamScreen';

export type FrameTexts = Readonly<Record<'offline' | 'error' | 'retry' | 'forbidden', TextKey>>;

interface Props<Data> {
  screen: TeamScreen;
  read: ScreenRead<Data>;
  title: TextKey;
  texts: FrameTexts;
  /** Beside reading anew. */
  onPull?: () => void;
  /** Stays under the title. */
  top?: ReactNode;
  /** The action bar of a page without the dock. */
  bottom?: ReactNode;
  children: (data: Data) => ReactNode;
}

/** A page on one read that is kept nowhere: its offline line, its wait, its failure and its pull. */
export function TeamFrame<Data>({ screen, read, title, texts, onPull, top, bottom, children }: Props<Data>) {
  const { ctx, nav, online } = screen;
  const { t } = ctx;

  function content(): ReactNode {
    if (read.data !== null) return children(read.data);
    if (read.phase === 'loading') return <SkeletonCard lines={4} />;
    if (read.failure?.kind === 'forbidden') return <QuietCard text={t(texts.forbidden)} />;
    return <SectionError title={t(texts.error)} retry={t(texts.retry)} onRetry={() => void read.reload()} />;
  }
  return (
    <MeFrame
      title={t(title)}
      onBack={nav.back}
      backLabel={t('common.back')}
      scroll={dockScroll}
      top={top}
      bottom={bottom}
      refresh={{ onRefresh: onPull }}
    >
      <OfflineLine banner={online ? null : t(texts.offline)} />
      <StillWhileSending style={layout.page}>{content()}</StillWhileSending>
    </MeFrame>
  );
}
