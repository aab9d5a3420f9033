import { useCallback, useMemo } from 'react';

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

/** A client's speciality comes in Arabic. It gets its English name where there is one. */
export function useSpecialityText(): (speciality: string | null) => string | null {
  const arabic = useLanguage() === 'ar';
  const { data } = useSpecialities(!arabic);
  return useMemo(() => {
    const english = new Map(arabic ? [] : data?.map(({ ar, en }) => [ar, en]));
    return (speciality) => english.get(speciality?.trim() ?? '') || speciality;
  }, [data, arabic]);
}
