import type { ViewContext } from '@/core/format/viewContext';
import { useEntitlement } from '@/core/session/entitlements';
import { usePoLink } from '@/features/purchasing/home';
import { appFacts } from '@/platform/app-facts/appFacts';

import type { MeSnapshot } from '../data/readMe';
import type { MeFacts } from './meVM';

/** Gathers what the Me tab shows; null while nothing may be shown. */
export function useMeFacts(
  snapshot: MeSnapshot,
  { lang }: ViewContext,
  biometric: MeFacts['biometric'],
): MeFacts | null {
  const po = usePoLink();
  const workOnly = useEntitlement('work_only');
  if (snapshot.gated) return null;
  const { boot, receivedAt, library } = snapshot;
  return {
    ...snapshot,
    biometric,
    platform: 'android',
    po,
    // every sync asks for the bootstrap first, and one that reached no server leaves it as it was
    lastSyncAt: receivedAt,
    libraryBytes: library?.storedBytes ?? 0,
    workOnly,
    appLang: lang,
    hrLang: boot?.employee.preferred_language ?? null,
    nativeVersion: appFacts.version,
    version: appFacts.version,
  };
}
