/*
 * Lets the user choose between the whole account and a span of days, then hands the choice to
 * `onPick`. Nothing is written to the server, so the shell gets no `write`.
 */
import { useState } from 'react';

import { type DayRange, type Days, periodRange } from '../data/ranges';
import { Meta } from '../kit/captions';
import { Choice } from '../kit/Choice';
import { RangeCalendar } from '../kit/RangeCalendar';
import { type SheetProps, Shell } from '../kit/Shell';
import { useCollect } from '../kit/useCollect';

/** `onPick` gets null for the whole account. */
export function StatementRangeSheet({ onPick, ...sheet }: SheetProps & { onPick: (range: Days | null) => void }) {
  const { t, today } = useCollect();
  const [mode, setMode] = useState<'full' | 'period'>('full');
  // Starts on the current month, so the period mode can be confirmed without touching the
  // calendar.
  const [range, setRange] = useState<DayRange>(periodRange('month', today, null));
  const title = t('collect.stmt_range_title');
  // The mode decides, not the range: a range picked before going back to `full` is ignored.
  const pick = () => onPick(mode === 'full' ? null : periodRange('range', today, range));
  // In period mode the button waits for an end day, so `pick` doesn't run on a half-chosen range.
  return (
    <Shell
      {...sheet}
      title={title}
      button={t('collect.stmt_show')}
      disabled={mode === 'period' && !range.to}
      onSubmit={pick}
    >
      <Choice
        label={title}
        values={['full', 'period']}
        value={mode}
        textOf={(each) => t(`collect.stmt_${each}`)}
        onChange={setMode}
      />
      {mode === 'period' ? (
        <RangeCalendar value={range} onChange={setRange} />
      ) : (
        <Meta text={t('collect.stmt_full_hint')} />
      )}
    </Shell>
  );
}
