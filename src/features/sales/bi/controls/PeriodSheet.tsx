/*
 * Lets the user put together a year and months in a sheet and sends the resulting period to the
 * store. Each tap replaces the draft through one of the picker's functions; the period, the marked
 * shortcuts and the target line are worked out again from it on every render. Only the footer
 * dispatches, and closing the sheet in another way leaves the period in force.
 */
import { useState } from 'react';

import { counted } from '@/core/format/figures';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';

import type { BiAction } from '../../biStore';
import { ALL_MONTHS, isFutureMonth } from '../../period';
import { chipMonth, quarterChip, yearText } from '../../periodLabels';
import { Choices } from '../Choices';
import { Group } from '../Group';
import {
  draftOf,
  type PeriodDraft,
  pickerActiveShortcuts,
  pickerShortcut,
  pickerToggle,
  pickerToPeriod,
  pickerYear,
  pickerYears,
  shortcutEnabled,
  SHORTCUTS,
} from '../picker';
import { SheetFoot } from '../SheetFoot';
import { SheetTitle } from '../SheetTitle';
import type { BiBase } from '../useBiBase';

interface Props {
  base: BiBase;
  /**
   * Gets the draft and not the period in force, so the line in the footer follows each tap. Null
   * when there is no line to give.
   */
  targetLine: (draft: PeriodDraft) => string | null;
  onClosed: () => void;
}

/** Mounted for one opening, so that its draft starts from the period in force. */
export function PeriodSheet({ base: { ctx, now, s, dispatch }, targetLine, onClosed }: Props) {
  const [visible, setVisible] = useState(true);
  // Passed as a function so that it runs on mount only. A later change of the store's period does
  // not overwrite what the user has drafted.
  const [draft, setDraft] = useState(() => draftOf(s.period, now));
  // `period` is null when no month is chosen; the apply label is then null too, and applying would
  // close without a dispatch. `active` is a list because shortcuts can overlap: in February,
  // January and February are both Q1 and YTD.
  const [title, period, active] = [
    ctx.t('sales.bi_pick_period'),
    pickerToPeriod(draft, now),
    pickerActiveShortcuts(draft, now),
  ];
  // Null means close and change nothing. Reset passes a `remove` of the period, whatever the draft
  // holds.
  function leave(action: BiAction | null): void {
    setVisible(false);
    if (action) dispatch(action);
  }
  // A quarter's label comes from its place in SHORTCUTS, `at + 1`, so the quarters must stand
  // first and in order; YTD has a text of its own. Months to come are disabled by the drafted
  // year, so the same month can be open in last year and closed in this one.
  return (
    <PulseSheet
      scroll
      visible={visible}
      onClose={() => leave(null)}
      onClosed={onClosed}
      accessibilityLabel={title}
      header={<SheetTitle title={title} />}
      footer={
        <SheetFoot
          note={targetLine(draft)}
          apply={period && counted(ctx, 'sales.bi_show_n_months', draft.months.length)}
          onApply={() => leave(period && { type: 'period', period })}
          reset={ctx.t('sales.bi_reset')}
          onReset={() => leave({ type: 'remove', chip: { dim: 'period', key: 'period' } })}
        />
      }
    >
      <SheetBody>
        <Group label={ctx.t('sales.bi_year')}>
          <Choices
            single
            grid
            choices={pickerYears(now).map((key) => ({ key, label: yearText(ctx, key), selected: key === draft.year }))}
            onPress={(year) => setDraft(pickerYear(draft, year, now))}
          />
        </Group>
        <Group label={ctx.t('sales.bi_shortcuts')}>
          <Choices
            choices={SHORTCUTS.map((key, at) => ({
              key,
              label: key === 'YTD' ? ctx.t('sales.bi_ytd') : quarterChip(ctx, at + 1),
              selected: active.includes(key),
              disabled: !shortcutEnabled(draft.year, key, now),
            }))}
            onPress={(shortcut) => setDraft(pickerShortcut(draft, shortcut, now))}
          />
        </Group>
        <Group label={ctx.t('sales.bi_months_label')} hint={ctx.t('sales.bi_months_hint')}>
          <Choices
            grid
            choices={ALL_MONTHS.map((key) => ({
              key,
              label: chipMonth(ctx, key),
              selected: draft.months.includes(key),
              disabled: isFutureMonth(draft.year, key, now),
            }))}
            onPress={(month) => setDraft(pickerToggle(draft, month, now))}
          />
        </Group>
      </SheetBody>
    </PulseSheet>
  );
}
