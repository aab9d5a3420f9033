/*
 * Gathers representatives' figures, writes them to an Excel workbook and shares it, handing back a
 * button and a banner for the caller to place. A press first takes down the old banner; the
 * figures and the writer are then fetched side by side, and the banner returns only if the outcome
 * is 'failed'.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { breathe } from '@/core/async/breathe';
import { employeeTurn, useEmployeeTurn } from '@/core/feature/perOwner';
import { useSend } from '@/core/feature/useSend';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import type { BiBase } from '../../bi/useBiBase';
import { periodName } from '../../periodLabels';
import type { RepBiBody } from '../data/channelSchemas';
import { ExcelButton } from '../parts/ExcelButton';

/** The Excel button and its failure. `gather` is null while the figures on show are not those of the chosen period. */
export function useRepExport({ ctx, s, figures }: BiBase, gather: (() => Promise<readonly RepBiBody[] | null>) | null) {
  const { busy, run } = useSend();
  const [failed, setFailed] = useState(false);
  // The turn as this render saw it. It is compared again after the gathering, so figures fetched
  // for one employee are not shared once another has taken over.
  const turn = useEmployeeTurn();
  async function share(): Promise<void> {
    setFailed(false);
    const outcome = await run(async () => {
      // the writer holds the script: let the spinner be drawn first
      await breathe();
      // The writer is loaded on a press, not with the screen. An import that fails becomes null
      // and ends as 'failed' below, like missing figures.
      const [reps, workbook] = await Promise.all([gather?.(), import('../model/repWorkbook').catch(() => null)]);
      if (!reps || !workbook || turn !== employeeTurn()) return 'failed';
      // The year is added only where the name lacks it: 'March' in 2025 becomes 'March 2025',
      // while 'Q1 2025' stays as it is.
      const period = periodName(ctx, s.period);
      const year = String(s.period.year);
      return workbook.shareRepExcel(ctx, reps, {
        money: figures.money,
        period: period.includes(year) ? period : `${period} ${year}`,
      });
    });
    setFailed(outcome === 'failed');
  }
  return {
    button: (
      <ExcelButton label={ctx.t('sales.mrd_excel')} busy={busy} disabled={!gather} onPress={() => void share()} />
    ),
    banner: failed ? (
      <View style={{ marginBottom: 12 }}>
        <ErrorBanner text={ctx.t('sales.mrd_excel_failed')} />
      </View>
    ) : null,
  };
}
