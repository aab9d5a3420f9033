import { useState } from 'react';

import { readWhole } from '@/core/format/typed';
import { PulseCta } from '@/ui/button/PulseCta';
import { AmountField } from '@/ui/form/AmountField';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { MILLION } from '../../copy/amounts';
import { compactIqdCopy } from '../../copy/figures';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { Chips } from '../../kit/Chips';
import { FieldLabel } from '../../kit/FieldLabel';
import { SwitchRow } from '../../kit/SwitchRow';
import type { ReportState } from '../frame/useReportState';
import type { VendaroTopReport } from './parse';

const MINIMUMS = [1, 3, 5, 10].map((millions) => String(millions * MILLION));

interface Props {
  visible: boolean;
  state: ReportState<VendaroTopReport>;
  onClose: () => void;
}

/** From which amount on a pharmacy is listed, and whether cancelled orders count. */
export function MoreSheet({ visible, state, onClose }: Props) {
  const { t } = useBoardCopy();
  const title = t('founders.vt_more');
  return (
    <PulseSheet scroll persistTaps visible={visible} accessibilityLabel={title} onClose={onClose}>
      <SheetBody>
        <Text variant="sheetTitle" accessibilityRole="header" style={{ color: tokens.textColors.primary }}>
          {title}
        </Text>
        <Form state={state} onDone={onClose} />
      </SheetBody>
    </PulseSheet>
  );
}

function Form({ state, onDone }: { state: Props['state']; onDone: () => void }) {
  const { t, r, lang } = useBoardCopy();
  const { filters, q } = state;
  const [min, setMin] = useState(filters['min_iqd'] ?? (q.data ? String(q.data.min_iqd) : ''));
  const [withCancelled, setWithCancelled] = useState(filters['cancelled'] === 'include');
  const isEmpty = min.trim() === '';
  const amount = readWhole(min);
  function apply(): void {
    state.setFilters({
      min_iqd: amount === null ? null : String(amount),
      cancelled: withCancelled ? 'include' : null,
    });
    onDone();
  }
  return (
    <>
      <FieldLabel text={t('founders.vt_min')} />
      <Chips
        options={MINIMUMS.map((key) => ({ key, label: r(compactIqdCopy(lang, Number(key))) }))}
        value={amount === null ? null : String(amount)}
        onChange={setMin}
      />
      <AmountField label={t('founders.vt_min')} value={min} onChange={setMin} />
      <SwitchRow label={t('founders.vt_include_cancelled')} value={withCancelled} onChange={setWithCancelled} />
      <PulseCta label={t('founders.vt_apply')} disabled={!isEmpty && amount === null} onPress={apply} />
    </>
  );
}
