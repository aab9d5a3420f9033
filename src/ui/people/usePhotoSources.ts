import { useMemo } from 'react';
import { useShallow } from 'zustand/react/shallow';

import { BFF_BASE_URL, bffImageHeaders } from '@/core/net/bff';
import { useAuthStore } from '@/core/session/sessionStore';

import { type PersonPhotoRef, type PhotoSource, photoSources } from './photoSources';
import { useAccountPhotoUris } from './useAccountPhotoUris';

interface Candidates {
  readonly id: string | null;
  /** The version of the photo; null for no photo, undefined when nobody knows. */
  readonly v: number | null | undefined;
  readonly local?: string | null;
}

/** The same list until one of its parts changes, with the token of the moment. */
function usePhotoSources({ id, v, local }: Candidates, legacyUris: readonly string[]): readonly PhotoSource[] {
  const headers = useAuthStore(useShallow(bffImageHeaders));
  const joined = legacyUris.join('|');
  return useMemo(() => {
    const legacy = joined ? joined.split('|') : [];
    return photoSources({ local, id, v, legacy, base: BFF_BASE_URL, headers });
  }, [local, id, v, joined, headers]);
}

/** Of the signed-in employee. `photoUrl` is what the employee record has. */
export function useAccountPhotoSources({
  photoUrl,
  ...account
}: Candidates & { readonly photoUrl: string | null }): readonly PhotoSource[] {
  return usePhotoSources(account, useAccountPhotoUris(photoUrl));
}

const NO_URIS: readonly string[] = [];

/** Of anybody. Older addresses count only for a person whose record does not say which photo it is. */
export function usePersonPhotoSources(
  person: PersonPhotoRef | null | undefined,
  legacyUris: readonly (string | null | undefined)[] = NO_URIS,
): readonly PhotoSource[] {
  const known = legacyUris.filter((uri): uri is string => Boolean(uri));
  return usePhotoSources({ id: person?.id ?? null, v: person?.photo_v }, known);
}
