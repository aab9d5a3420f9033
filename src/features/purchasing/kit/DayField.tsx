/*
 * Wraps the shared date field for a day kept as text, with its limits counted from today.
 */
import type { ComponentProps } from 'react';

import { DateField } from '@/ui/form/DateField';

import { dateText, isoFromToday, noonOf } from '../model/dayMath';
import { usePoCtx } from './usePoCtx';

interface Props extends Pick<ComponentProps<typeof DateField>, 'label' | 'onChange'> {
  value: string | null;
  /** The first and the last day on offer, in days from today. */
  from?: number;
  to?: number;
}

export function DayField({ from, to, ...field }: Props) {
  const { now, lang } = usePoCtx();
  // A missing bound leaves its side open, while 0 is a real limit, today itself: from 0 and to 7
  // offer today up to the same weekday next week.
  const limit = (days?: number) => (days === undefined ? undefined : noonOf(isoFromToday(now, days)));
  return (
    <DateField {...field} display={dateText(field.value, lang)} minimumDate={limit(from)} maximumDate={limit(to)} />
  );
}
