import { useCachedRead } from '@/core/feature/useCachedRead';

import { MOST, parseEntries, registerPath } from '../model/register';

/**
 * What the register has for a search and a year. The letters before stay, dimmed, while these are on their way. It is read
 * whenever somebody looks: the paper that was signed a moment ago has to be in it.
 */
export const useRegister = (search: string, year: number | null) =>
  useCachedRead(['register'], registerPath(search, year, MOST), {
    parse: parseEntries,
    dim: true,
    copy: false,
    staleTime: 0,
  });
