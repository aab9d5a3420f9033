/*
 * Turns the listed visits into an Excel sheet and shares it, with a dialog when there is nothing
 * to export or the export fails.
 */
import { ask } from '@/core/feature/ask';
import { useSend } from '@/core/feature/useSend';
import type { ViewContext } from '@/core/format/viewContext';
import { generateAndShareXlsx } from '@/ui/paper/xlsx';

import type { VisitListEntry } from '../model/visitEntries';
import type { DateRange } from '../model/visitRanges';
import { excelFilename, visitsSheet } from '../model/visitsSheet';

export function useVisitsExport(ctx: ViewContext, entries: readonly VisitListEntry[], range: DateRange) {
  const send = useSend();
  const tell = (key: 'myVisits.excelEmpty' | 'myVisits.excelFail') =>
    ask({ title: ctx.t(key), buttons: [{ key: 'ok', label: ctx.t('myVisits.ok') }] });
  // Being async, it turns a throw while the sheet is built into a rejection, which the `catch`
  // below handles too.
  const share = async () => generateAndShareXlsx(excelFilename(range), [visitsSheet(ctx, entries)]);

  async function exportExcel(): Promise<unknown> {
    if (entries.length === 0) return tell('myVisits.excelEmpty');
    const outcome = await send.run(() => share().catch(() => 'failed'));
    // An empty outcome and 'shared' stay silent; anything else, such as 'failed', brings up the
    // dialog.
    return outcome && outcome !== 'shared' && tell('myVisits.excelFail');
  }
  return { busy: send.busy, exportExcel: (): void => void exportExcel() };
}
