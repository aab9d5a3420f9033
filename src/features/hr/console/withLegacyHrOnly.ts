import { useAuthStore } from '@/core/session/sessionStore';
import { guardWith } from '@/ui/page/guard/guardedScreen';

import { legacyHrRedirect } from './legacyHrRedirect';

/** For screens that only sessions of the older sign-in may see. */
export const withLegacyHrOnly = guardWith('withLegacyHrOnly', () =>
  legacyHrRedirect(useAuthStore(({ sessionKind }) => sessionKind)),
);
