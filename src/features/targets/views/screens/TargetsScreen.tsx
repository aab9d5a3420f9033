/*
 * Chooses the page of targets from the viewer's right to edit, variant and level. Those who edit
 * get the board, and others get a board to read, a leader's page or their own targets. The
 * starting brand and month are passed on to the boards alone.
 */
import { useSalesBase } from '@/features/sales/useSalesBase';

import { TeamTargetsBoard } from '../../board/TeamTargetsBoard';
import { type TargetsView, targetsView } from '../../targetsView';
import { MyTargets, TeamLeaderTargets } from './ReadTargets';

interface Props {
  /** Where a board opens. */
  brandId: string | null;
  period: string | null;
}

/** The page of targets, which is another one for each rank. */
export function TargetsScreen({ brandId, period }: Props) {
  const { gated, served, viewer, level } = useSalesBase();
  if (gated) return null;
  const board = { initialBrandId: brandId, initialPeriod: period };
  // Kept as a function because the delegated case asks twice: once with the real right, and once
  // without it to find the page to fall back to.
  const viewOf = (mayEdit: boolean) => targetsView(mayEdit, viewer.variant, level);
  const view = viewOf(served['targets.edit']);
  if (view === 'team_edit') return <TeamTargetsBoard {...board} />;
  if (view !== 'delegated') return <ReadTargets view={view} board={board} />;
  return <TeamTargetsBoard {...board} delegated fallback={<ReadTargets view={viewOf(false)} board={board} />} />;
}

interface ReadProps {
  view: TargetsView;
  board: { readonly initialBrandId: string | null; readonly initialPeriod: string | null };
}

function ReadTargets({ view, board }: ReadProps) {
  if (view === 'supervisor') return <TeamTargetsBoard {...board} readOnly fallback={<TeamLeaderTargets />} />;
  return view === 'team_leader' ? <TeamLeaderTargets /> : <MyTargets />;
}
