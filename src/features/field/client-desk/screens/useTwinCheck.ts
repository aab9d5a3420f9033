import { useEffect, useState } from 'react';

import type { Point } from '@/core/format/metresBetween';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';

import { listPosition } from '../../clientbook/listPosition';
import { isCheckable, useClientMatches } from '../data/clientMatches';
import type { NewClientForm, TwinCheck } from '../model/newClientForm';

/** Searches around the sign's place, and until there is a photo around the phone. */
export function useTwinCheck({ arabic, phone, kind }: NewClientForm, sign: Point | null) {
  const [here, setHere] = useState<Point | null>(null);
  useEffect(() => void listPosition().then(setHere), []);
  const asked = { name: useDebouncedValue(arabic), phone: useDebouncedValue(phone) };
  const { data, isError, isPlaceholderData, isFetching, refetch } = useClientMatches({
    ...asked,
    kind,
    near: sign ?? here,
  });
  const matches = isCheckable(arabic) ? (data?.items ?? []) : [];

  function checkOf(): TwinCheck {
    if (asked.name !== arabic || asked.phone !== phone || isPlaceholderData || isFetching) return 'running';
    if (matches.some(({ strong }) => strong)) return 'blocked';
    return isError ? 'failed' : data ? 'clear' : 'running';
  }
  return {
    matches,
    /** They are of the name before. */
    isOld: isPlaceholderData,
    check: checkOf(),
    byNameOnly: isCheckable(arabic) && data?.online === false,
    again: () => void refetch(),
  };
}
