import { useCallback, useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { Chips } from '@/ui/form/Chips';
import { FieldLabel } from '@/ui/form/FieldLabel';
import { SegmentTrack } from '@/ui/form/Segmented';
import { Card } from '@/ui/list/Card';

import { PiecesRow } from '../../kit/PiecesRow';
import type { TargetsMatrix } from '../../matrix';
import type { Pieces } from '../../pieces';
import type { TargetsOp } from '../data/draft';
import { isPastMonth } from '../model/months';
import { initialPlan, planOp, type PlanState } from '../model/operations';
import { planSheetVM } from '../model/sheetsVM';
import { OperationSheet } from './OperationSheet';
import { ToggleRow } from './ToggleRow';

interface Props {
  ctx: ViewContext;
  visible: boolean;
  /** What of the board may be edited. */
  m: TargetsMatrix;
  brandName: string;
  online: boolean;
  onReview: (op: TargetsOp) => void;
  onClose: () => void;
  onReviewed: () => void;
}

/** The same figures for a group of people. */
export function PlanSheet({ ctx, m, brandName, online, onReview, ...sheet }: Props) {
  const [plan, setPlan] = useState<PlanState>(initialPlan);
  const isPast = isPastMonth(m.period, ctx.now);
  const view = planSheetVM(ctx, m, plan, { brandName, isPast, online });
  const setPieces = useCallback(
    (sku: string, pieces: Pieces) => setPlan((now) => ({ ...now, skus: { ...now.skus, [sku]: pieces } })),
    [],
  );
  function review(): void {
    const op = planOp(m, plan, isPast);
    if (op) onReview(op);
  }
  return (
    <OperationSheet {...view} cancel={ctx.t('team_targets.cancel')} onReview={review} {...sheet}>
      <Chips
        label={view.whoLabel}
        chips={view.groups}
        onSelect={(group) => setPlan({ ...plan, group: group === 'all' ? null : group })}
      />
      <Card>
        {view.rows.map((row, at) => (
          <PiecesRow key={row.sku} {...row} first={at === 0} onChange={setPieces} />
        ))}
      </Card>
      <FieldLabel label={view.modeLabel} />
      <SegmentTrack segments={view.modes} onSelect={(mode) => setPlan({ ...plan, mode })} />
      <ToggleRow toggle={view.toggle} onChange={(on) => setPlan({ ...plan, scope: on ? 'standing' : 'month' })} />
    </OperationSheet>
  );
}
