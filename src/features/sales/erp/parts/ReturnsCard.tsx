/*
 * Draws the returns as a gauge with an optional change pill in the head. Without a rate the whole
 * card is left out, so callers can add it unconditionally. The gauge's spoken label joins title,
 * rate and line.
 */
import { DeltaPill } from '@/ui/chart/DeltaPill';
import { Gauge } from '@/ui/chart/Gauge';
import { PulseCard } from '@/ui/list/PulseCard';
import { HeroHead } from '@/ui/read/sales/HeroHead';
import { joinA11y } from '@/ui/text/joinA11y';

import type { ReturnsHero } from '../model/returnsHeroVM';

export const ReturnsCard = ({ vm: { title, rate, fill, delta, line } }: { vm: ReturnsHero }) =>
  rate ? (
    <PulseCard style={{ gap: 14, padding: 16 }}>
      <HeroHead title={title}>{delta && <DeltaPill d={delta} />}</HeroHead>
      <Gauge
        width={170}
        tone="amber"
        of={line}
        g={{ pct: fill, pace: null, centre: rate, a11y: joinA11y(title, rate, line) }}
      />
    </PulseCard>
  ) : null;
