import type { TeamRowView } from '../teamKpiVM';
import { BAND } from './band';
import { KpiBar } from './KpiBar';
import { ScoredPerson } from './parts/ScoredPerson';

/** Somebody in the viewer's team. The marker is the viewer's own pace. */
export const TeamRow = ({ row: { key, ...row }, marker }: { row: TeamRowView; marker: number | null }) => (
  <ScoredPerson {...row}>
    <KpiBar fill={row.fill} marker={marker} color={BAND[row.tone].bar} />
  </ScoredPerson>
);
