import { useQueryRead } from '@/core/feature/useQueryRead';

type Sign = (paths: readonly string[]) => Promise<Readonly<Record<string, string>>>;

/** Addresses of stored photos, by their paths. They run out after an hour, so none is kept on the phone. */
export const useSignedLinks = (sign: Sign, paths: readonly string[]) =>
  useQueryRead({
    queryKey: ['crm-photo-links', paths],
    queryFn: () => sign(paths),
    staleTime: 1_800_000,
    meta: { persist: false },
  }).data;
