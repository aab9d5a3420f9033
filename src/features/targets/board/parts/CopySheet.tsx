import { useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { Chips } from '@/ui/form/Chips';
import { FormField } from '@/ui/form/FormField';
import { TextLine } from '@/ui/form/TextLine';
import { NoteLine } from '@/ui/status/NoteLine';

import type { TargetsOp } from '../data/draft';
import { useMatrix } from '../data/useMatrix';
import { baseMonths } from '../model/months';
import { copyOp, type CopySheetState, PERCENTS } from '../model/operations';
import { copySheetVM } from '../model/sheetsVM';
import { OperationSheet } from './OperationSheet';
import { TotalCard } from './TotalCard';

interface Props {
  ctx: ViewContext;
  visible: boolean;
  kind: CopySheetState['kind'];
  brandId: string;
  brandName: string;
  period: string;
  online: boolean;
  onReview: (op: TargetsOp) => void;
  onClose: () => void;
  onReviewed: () => void;
}

/** Another month's targets, as they are or raised by some percent. */
export function CopySheet({ ctx, kind, brandId, brandName, period, online, onReview, ...sheet }: Props) {
  const [state, setState] = useState<CopySheetState>(() => ({
    kind,
    base: baseMonths(period).first[0] ?? '',
    pct: String(PERCENTS[1]),
    other: '',
    showMore: false,
  }));
  const change = (next: Partial<CopySheetState>) => setState({ ...state, ...next });
  const estimate = useMatrix(brandId, period, { base: state.base, enabled: sheet.visible && state.base !== '' });
  const view = copySheetVM(ctx, state, { period, estimate: estimate.m, brandName, online });
  function review(): void {
    const op = copyOp(state, period);
    if (op) onReview(op);
  }
  return (
    <OperationSheet {...view} cancel={ctx.t('team_targets.cancel')} onReview={review} {...sheet}>
      {view.pct && (
        <Chips label={ctx.t('team_targets.pct_label')} chips={view.pct} onSelect={(pct) => change({ pct })} />
      )}
      {view.pct && state.pct === 'other' && (
        <FormField error={view.pctError}>
          <TextLine
            label={ctx.t('team_targets.pct_label')}
            value={state.other}
            maxLength={8}
            // the number pad of some keyboards has no minus
            keyboardType="numeric"
            invalid={view.pctError !== null}
            onChange={(other) => change({ other })}
          />
        </FormField>
      )}
      <Chips
        label={view.baseLabel}
        chips={view.bases}
        onSelect={(base) => change(base === 'other' ? { showMore: true } : { base, showMore: false })}
      />
      {view.more && <Chips sub a11yLabel={view.baseLabel} chips={view.more} onSelect={(base) => change({ base })} />}
      {view.preview && <TotalCard {...view.preview} figure={view.preview.to} line={view.preview.meta} />}
      <NoteLine text={view.note} />
    </OperationSheet>
  );
}
