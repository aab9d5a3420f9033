import { teamHasNoTarget } from '@/features/targets/teamPieces';

import { useTodayEnv } from '../data/todayEnv';
import { teamPiecesVM } from '../model/piecesVM';
import { PiecesCard } from '../parts/PiecesCard';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

export function TeamPiecesSection({ view: { ctx, data, links, act } }: SectionProps) {
  const isLive = useTodayEnv() === null;
  const { performance } = data;
  const pieces = performance.kind === 'team_status' ? performance.data.team_pieces : null;
  // without a target the card in place of the scores tells the same pieces
  if (performance.kind !== 'team_status' || !pieces || (isLive && teamHasNoTarget(pieces))) return null;
  const vm = teamPiecesVM(ctx, pieces, performance.data.period);
  const { teamByRep } = links;
  return (
    <SectionFrame title={vm.hero ? undefined : vm.header}>
      <PiecesCard vm={vm} link={ctx.t('today.by_rep')} onLink={teamByRep ? () => act.open(teamByRep) : undefined} />
    </SectionFrame>
  );
}
