import type { PropsWithChildren } from 'react';

import { type TargetHero, TargetHeroBody } from '@/ui/chart/TargetHeroBody';
import { PulseCard } from '@/ui/list/PulseCard';

import { CardFoot, type FootLink } from './CardFoot';

/** One target, large. `children` stand below it. */
export const HeroCard = ({ hero, link, onLink, children }: PropsWithChildren<FootLink & { hero: TargetHero }>) => (
  <PulseCard style={{ padding: 16 }}>
    <TargetHeroBody h={hero} />
    {children}
    <CardFoot link={link} onLink={onLink} />
  </PulseCard>
);
