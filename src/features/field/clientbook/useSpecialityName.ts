import { useCallback, useMemo } from 'react';

import { useLanguage } from '@/core/lang/useT';

import { useSpecialities } from './pickLists';
import { areaName } from './placeNames';

/** A code that the list lacks stands for itself. */
export function useSpecialityName(): (code: string) => string {
  const { data } = useSpecialities();
  const lang = useLanguage();
  return useCallback((code) => areaName(data?.find((each) => each.code === code) ?? {}, lang) || code, [data, lang]);
}

/** Some servers give a client's speciality by its Arabic name, others by its code. */
export function useSpecialityText(): (speciality: string | null) => string | null {
  const { data } = useSpecialities();
  const lang = useLanguage();
  return useMemo(() => {
    const names = new Map(data?.flatMap((each) => [each.code, each.ar].map((key) => [key, areaName(each, lang)])));
    return (speciality) => names.get(speciality?.trim() ?? '') || speciality;
  }, [data, lang]);
}
