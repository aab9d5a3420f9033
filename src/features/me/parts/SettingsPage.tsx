import type { ReactNode } from 'react';

import { useT } from '@/core/lang/useT';
import { dockScroll } from '@/ui/looks/me/dockScroll';
import { MeFrame } from '@/ui/looks/me/MeFrame';
import { OfflineClaim } from '@/ui/status/OfflineClaim';

import { useMeNav } from '../useMeNav';

interface Props {
  title: string | null;
  children: ReactNode;
  bottom?: ReactNode;
  /** Sheets. */
  over?: ReactNode;
  /** False above the tabs, where there is no dock. */
  dock?: boolean;
}

/** The frame of the pages behind the Me tab. Each says itself what being offline means there. */
export function SettingsPage({ title, children, bottom, over, dock = true }: Props) {
  const t = useT();
  const { back } = useMeNav();
  return (
    <MeFrame
      title={title ?? undefined}
      onBack={back}
      backLabel={t('common.back')}
      scroll={dock ? dockScroll : undefined}
      bottom={bottom}
      over={
        <>
          <OfflineClaim />
          {over}
        </>
      }
    >
      {children}
    </MeFrame>
  );
}
