import { useCallback } from 'react';

import { useLanguage } from '@/core/lang/useT';

import { useSpecialities } from './pickLists';
import { areaName } from './placeNames';

/** A code that the list lacks stands for itself. */
export function useSpecialityName(): (code: string) => string {
  const [{ data }, arabic] = [useSpecialities(), useLanguage() === 'ar'];
  return useCallback(
    (code) => areaName(data?.find((each) => each.code === code) ?? {}, arabic) || code,
    [data, arabic],
  );
}
