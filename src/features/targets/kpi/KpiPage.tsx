/*
 * Sets its children 14 apart in a `MeFrame`, with the way back and its label filled in, and
 * scrolls by `dockScroll` unless the caller brings a `list`.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { useT } from '@/core/lang/useT';
import { dockScroll } from '@/ui/looks/me/dockScroll';
import { MeFrame, type ScrollBuilder } from '@/ui/looks/me/MeFrame';

interface Props {
  title: string;
  trailing?: ReactNode;
  refresh?: boolean;
  /** Draws a long list in place of the children. */
  list?: ScrollBuilder | null;
  /** Sheets. */
  over?: ReactNode;
  children?: ReactNode;
}

/** A page of scores. */
export function KpiPage({ list, children, ...frame }: Props) {
  // `frame` holds the other props, which reach `MeFrame` as they came.
  const t = useT();
  const { back } = useNav();
  return (
    <MeFrame {...frame} onBack={back} backLabel={t('common.back')} scroll={list ?? dockScroll}>
      <View style={{ gap: 14 }}>{children}</View>
    </MeFrame>
  );
}
