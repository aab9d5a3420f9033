/*
 * Lets the user pick the period of a report from a sheet that is open from its first render. The
 * choice itself lives with the parent: a tap goes out through onPick and comes back as a new
 * config, from which the selected marks are worked out again.
 */
import { useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { PulseCta } from '@/ui/button/PulseCta';
import { OptionSheet } from '@/ui/sheet/OptionSheet';

import type { ReportConfig } from '../data/reportConfig';
import { periodChoices } from '../model/period';

interface Props {
  ctx: ViewContext;
  config: ReportConfig;
  onPick: (value: string) => void;
  onClosed: () => void;
}

/** The periods that a report can be about. A range takes two taps, so its sheet stays. */
export function PeriodSheet({ ctx, config, onPick, onClosed }: Props) {
  // False only hides the sheet. The parent takes it away when onClosed is called.
  const [isOpen, setOpen] = useState(true);
  const isRange = config.mode === 'range';
  const close = () => setOpen(false);
  return (
    <OptionSheet
      visible={isOpen}
      title={ctx.t(isRange ? 'reports.pick_range' : 'reports.pick_period')}
      multiple={isRange}
      options={periodChoices(ctx, config, ctx.now).map(({ value, label, selected }) => ({
        key: value,
        label,
        selected,
        count: null,
      }))}
      onChoose={(value) => {
        onPick(value);
        // A single period is final with one tap.
        if (!isRange) close();
      }}
      footer={isRange && <PulseCta label={ctx.t('reports.done')} onPress={close} />}
      onClose={close}
      onClosed={onClosed}
    />
  );
}
