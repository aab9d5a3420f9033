import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';

import { dockScroll } from '@/ui/me/dockScroll';
import { MeFrame } from '@/ui/me/MeFrame';
import { OfflineClaim } from '@/ui/sync/OfflineClaim';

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
  const { t } = useTranslation();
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
