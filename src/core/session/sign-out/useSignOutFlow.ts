/*
 * Connects the sign-out flow to its real ports and renders the caller again when the state
 * changes.
 */
import { useState, useSyncExternalStore } from 'react';

import { sessionPrivacy } from '../sessionPrivacy';
import { signOut } from './signOut';
import { createSignOutFlow, type SignOutFlow, type SignOutFlowState } from './signOutFlow';
import { sendNow, unsentCount } from './unsentWork';

/** One sign-out dialogue for the life of a screen. */
export function useSignOutFlow(): { flow: SignOutFlow; state: SignOutFlowState } {
  // React keeps the initializer's result, so a later render does not start the dialogue over.
  const [flow] = useState(() =>
    createSignOutFlow({ unsentCount, signOut, sendNow, releasePrivacy: () => sessionPrivacy.sync(false) }),
  );
  return { flow, state: useSyncExternalStore(flow.subscribe, flow.getState) };
}
