/*
 * Turns past moves into lines for the history block, in the order in which they came and cut off
 * after SHOWN rows.
 */
import { joined } from '@/core/format/joined';
import { type BilingualName, run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { dateTime } from '@/core/format/when';

import type { HistoryLine } from '../../kit/HistoryBlock';
import type { MoveHistoryRow } from '../data/parseStructure';

const SHOWN = 50;

export function moveHistoryVM(
  ctx: ViewContext,
  rows: readonly MoveHistoryRow[],
  showCountryManager: boolean,
): HistoryLine[] {
  const { t, lang } = ctx;
  // Where run gives no text, the words for nobody step in, so that a move from or to no manager
  // still reads as a full sentence.
  const named = (name: BilingualName | null) => run(name, lang) || t('team_rules.structure_nobody');
  return rows.slice(0, SHOWN).map((row) => ({
    key: row.id,
    title: t(row.kind === 'undo' ? 'team_rules.structure_history_undo_row' : 'team_rules.structure_history_row', {
      name: named(row.person),
      from: named(row.from),
      to: named(row.to),
    }),
    meta: joined(
      run(row.actor, lang),
      showCountryManager && run(row.country_manager, lang),
      dateTime(ctx, row.at),
      row.undone && t('team_rules.structure_history_undone'),
    ),
  }));
}
