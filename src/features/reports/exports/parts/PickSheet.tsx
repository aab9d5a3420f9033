/*
 * Shows the options of one filter in a sheet and reports each tap to the parent, which owns the
 * config. The options are the fetched list plus whatever is chosen but not in it, and the marks
 * are read from the config on each render.
 */
import { useState } from 'react';

import type { SalesBase } from '@/features/sales/useSalesBase';
import { LinkButton } from '@/ui/button/LinkButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { OptionSheet } from '@/ui/sheet/OptionSheet';

import type { ReportConfig } from '../data/reportConfig';
import { useReportOptions } from '../data/useReportOptions';
import { CHOSEN, type PickRow } from '../model/configVM';
import { listOptions } from '../model/options';

interface Props {
  base: SalesBase;
  config: ReportConfig;
  row: PickRow;
  onPick: (key: string, label: string) => void;
  onClosed: () => void;
}

/** The list of one filter. It closes by itself only where a single thing is chosen. */
export function PickSheet({ base: { ctx, served }, config, row, onPick, onClosed }: Props) {
  const [isOpen, setOpen] = useState(true);
  const { source, loading, failed, refresh } = useReportOptions(row.list, served, config);
  const listed = listOptions(ctx, row.list, source);
  // CHOSEN has a reader for each filter, which gives the chosen keys out of the config.
  const chosen = CHOSEN[row.key](config);
  // what is chosen can always be taken off, also when the list is missing
  const others = chosen
    .filter((key) => !listed.some((option) => option.key === key))
    .map((key) => ({ key, label: config.labels[key] ?? key }));
  // With a and b chosen and b and c listed, the sheet offers a, b, c: a missing choice comes
  // first, and b is not doubled. Its label is the one saved in the config, or else the bare key.
  const options = [...others, ...listed];
  const close = () => setOpen(false);
  return (
    <OptionSheet
      visible={isOpen}
      title={row.label}
      multiple={row.multi}
      options={options.map((option) => ({ ...option, count: null, selected: chosen.includes(option.key) }))}
      loading={loading ? ctx.t('reports.options_loading') : null}
      onChoose={(key) => {
        // The label goes along with the key because the config must be able to name a choice that
        // the list no longer holds.
        onPick(key, options.find((option) => option.key === key)?.label ?? key);
        if (!row.multi) close();
      }}
      footer={
        <>
          {failed && <LinkButton label={ctx.t('reports.options_failed')} onPress={refresh} />}
          {row.multi && <PulseCta label={ctx.t('reports.done')} onPress={close} />}
        </>
      }
      onClose={close}
      onClosed={onClosed}
    />
  );
}
