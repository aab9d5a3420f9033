import { useState } from 'react';

import { isolateText } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { PulseCta } from '@/ui/button/PulseCta';

import { poWrites } from '../data/poWrites';
import { ErrorText } from '../kit/ErrorText';
import { PoSheet } from '../kit/PoSheet';
import { PoText } from '../kit/PoText';
import { usePoWrite } from '../kit/usePoWrite';
import { approvalDatesValid, type RegistrationRow } from '../model/registration';
import { DatesFields, NO_DATES } from './DatesFields';

/** Open while it has a row. The days stay until they are saved, also for another product. */
export function DatesSheet({ row, onClose }: { row: RegistrationRow | null; onClose: () => void }) {
  const t = useT();
  const { busy, notice, refuse, send } = usePoWrite();
  const [dates, setDates] = useState(NO_DATES);
  const { approved_on, expires_on } = dates;

  async function save(): Promise<void> {
    if (!row || !approved_on || !expires_on) return;
    const end = await send(poWrites.putRegistrationDates(row.skuId, { approved_on, expires_on }));
    if (end?.kind !== 'done') return;
    setDates(NO_DATES);
    onClose();
  }

  function close(): void {
    refuse(null); // "press again" must not be read over the next product
    onClose();
  }

  return (
    <PoSheet visible={row !== null} title={t('po.reg_enter_title')} onClose={close}>
      <PoText weight="semibold">{row && isolateText(row.name)}</PoText>
      <DatesFields value={dates} onChange={setDates} />
      <ErrorText text={notice} />
      <PulseCta
        label={t('po.reg_save')}
        busy={busy}
        disabled={!approvalDatesValid(approved_on, expires_on)}
        onPress={() => void save()}
      />
    </PoSheet>
  );
}
