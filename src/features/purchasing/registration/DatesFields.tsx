import { useT } from '@/core/lang/useT';

import { DayField } from '../kit/DayField';
import { ErrorText } from '../kit/ErrorText';
import { approvalDatesValid } from '../model/registration';

export interface Dates {
  readonly approved_on: string | null;
  readonly expires_on: string | null;
}
export const NO_DATES: Dates = { approved_on: null, expires_on: null };

/** The two days of a registration. */
export function DatesFields({ value, onChange }: { value: Dates; onChange: (dates: Dates) => void }) {
  const t = useT();
  const { approved_on: from, expires_on: to } = value;
  return (
    <>
      <DayField
        label={t('po.rs_registered_on')}
        value={from}
        to={0}
        onChange={(day) => onChange({ ...value, approved_on: day })}
      />
      <DayField label={t('po.rs_expires_on')} value={to} onChange={(day) => onChange({ ...value, expires_on: day })} />
      <ErrorText text={from && to && !approvalDatesValid(from, to) ? t('po.rs_dates_order') : null} />
    </>
  );
}
