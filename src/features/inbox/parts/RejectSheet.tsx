import { useState } from 'react';

import { tx, type ViewContext } from '@/core/format/viewContext';
import { PulseCta } from '@/ui/button/PulseCta';
import { Chips } from '@/ui/form/Chips';
import { Field } from '@/ui/form/Field';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { capDetails, detailsMax, rejectReady, rejectReason } from '../model/rejectReasons';
import type { ReviewVM } from '../model/reviewVM';
import { SheetHeading } from './SheetHeading';

interface Props {
  ctx: ViewContext;
  vm: ReviewVM['reject'];
  visible: boolean;
  /** It may go without a reason. */
  optional: boolean;
  onSend: (reason: string) => void;
  onClose: () => void;
}

/** Asks why: a few words at hand, and room for more. */
export function RejectSheet({ ctx, vm: { chips, name, error }, visible, optional, onSend, onClose }: Props) {
  const [chosen, setChosen] = useState<string | null>(null);
  const [details, setDetails] = useState('');
  const options = chips.flatMap(({ id, key }) => {
    const label = tx(ctx, key);
    return label ? [{ value: id, label, selected: id === chosen }] : [];
  });
  const words = options.find(({ selected }) => selected)?.label ?? '';
  const title = name ? ctx.t('inbox.reject_name', { name }) : ctx.t('inbox.reject_request');
  const isReady = rejectReady(chosen, details) || (optional && !chosen);
  return (
    <PulseSheet visible={visible} onClose={onClose} scroll persistTaps accessibilityLabel={title}>
      <SheetBody>
        <SheetHeading title={title} body={tx(ctx, 'inbox.reject_reason_is_read')} />
        {error && <ErrorBanner text={error} />}
        <Chips a11yLabel={title} chips={options} onSelect={setChosen} />
        <Field
          label={ctx.t('inbox.reject_details')}
          value={details}
          multiline
          numberOfLines={3}
          maxLength={detailsMax(words)}
          onChangeText={setDetails}
        />
        <PulseCta
          label={ctx.t('common.reject')}
          disabled={!isReady}
          onPress={() => onSend(rejectReason(words, capDetails(words, details)))}
        />
      </SheetBody>
    </PulseSheet>
  );
}
