/*
 * Lets the decider of a customer report choose an action and, for an extension, the new last
 * payment day. Quick choices in days and a date field edit the same date, both counted from a
 * common start day. The sheet closes after a successful write and stays open otherwise.
 */
import { useState } from 'react';

import { addDays, dayDiff, dmy } from '@/core/format/days';
import { DateField } from '@/ui/form/DateField';

import { collectWrites } from '../data/collectWrites';
import { EXTEND_CHOICES, MAX_EXTEND_DAYS } from '../data/reports';
import type { CustomerReport } from '../data/requestReads';
import { Choice } from '../kit/Choice';
import { type SheetProps, Shell } from '../kit/Shell';
import { useCollect } from '../kit/useCollect';
import { useRequestWrite } from '../kit/useCollectWrite';

/**
 * The values are sent as they stand and also end the text keys `collect.rep_do_…`, so a new action
 * needs a text too. `escalate` is offered while the report's status is `open`.
 */
const ACTIONS = ['extend', 'handle', 'stop_supply', 'escalate'] as const;

export function ReportDecisionSheet({ report, ...sheet }: SheetProps & { report: CustomerReport }) {
  const { ctx, t, today } = useCollect();
  const write = useRequestWrite(report, sheet.onClose);
  // an extension counts from the last payment day, or from today when that has passed
  const from = report.end_date && report.end_date > today ? report.end_date : today;
  const [action, setAction] = useState<(typeof ACTIONS)[number]>('extend');
  // The date is the one stored value, and the day choice is derived from it. If `from` is the 10th
  // and the 17th is picked in the date field, the choice gets the value 7. The date field allows
  // from one day after `from` up to `MAX_EXTEND_DAYS` after it.
  const [day, setDay] = useState(addDays(from, EXTEND_CHOICES[0]));
  async function decide(): Promise<void> {
    // The chosen day survives a change of action, so it must be dropped here for the actions that
    // have no date.
    const decision = { action, new_date: action === 'extend' ? day : null };
    const end = await write.send(collectWrites.decide('reports', report.id, decision));
    if (end?.kind === 'done') sheet.onClose();
  }
  return (
    <Shell
      {...sheet}
      title={t('collect.decide')}
      button={t('collect.confirm')}
      write={write}
      onSubmit={() => void decide()}
    >
      <Choice
        label={t('collect.decide')}
        values={ACTIONS.filter((each) => each !== 'escalate' || report.status === 'open')}
        value={action}
        textOf={(each) => t(`collect.rep_do_${each}`)}
        onChange={setAction}
      />
      {action === 'extend' && (
        <>
          <Choice
            label={t('collect.rep_do_extend')}
            values={EXTEND_CHOICES.map(String)}
            value={String(dayDiff(from, day))}
            textOf={(n) => ctx.t('collect.rep_extend_days', { count: Number(n), n })}
            onChange={(n) => setDay(addDays(from, Number(n)))}
          />
          <DateField
            inline
            label={t('collect.inv_last_day')}
            value={day}
            display={dmy(day)}
            onChange={setDay}
            minimumDate={addDays(from, 1)}
            maximumDate={addDays(from, MAX_EXTEND_DAYS)}
          />
        </>
      )}
    </Shell>
  );
}
