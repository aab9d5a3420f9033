import { useVisitsPath } from '../data/useVisitsPath';
import { visitsHeroVM } from '../model/piecesVM';
import { HeroCard } from '../parts/HeroCard';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

export function MyVisitsSection({ view: { ctx, data, act } }: SectionProps) {
  const { visits = null, expected_pct: monthPace = null } = data.kpi ?? {};
  const hero = visits && visitsHeroVM(ctx, visits, visits.expected_pct ?? monthPace);
  const path = useVisitsPath();
  return (
    hero && (
      <SectionFrame>
        <HeroCard hero={hero} link={ctx.t('today.details')} onLink={path ? () => act.open(path) : undefined} />
      </SectionFrame>
    )
  );
}
