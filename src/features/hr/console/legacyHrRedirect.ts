import type { SessionKind } from '@/core/session/tokens/accessToken';

/** Where everybody goes whom the console is not for. */
const LEGACY_HR_FALLBACK = '/';

/** Null for a session of the older sign-in. */
export const legacyHrRedirect = (kind: SessionKind | null): typeof LEGACY_HR_FALLBACK | null =>
  kind === 'legacy' ? null : LEGACY_HR_FALLBACK;
