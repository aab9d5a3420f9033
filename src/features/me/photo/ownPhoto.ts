import { createStore } from 'zustand';

import { perOwner } from '@/core/feature/perOwner';

type Version = number | null | undefined;

/** A photo that was changed on this phone a moment ago. */
interface Change {
  readonly owner: string;
  /** Null when it was removed. */
  readonly uri: string | null;
  /** The version that the server made of it, and the one that it had before. */
  readonly version: Version;
  readonly before: Version;
}

/** For as long as the app runs: afterwards the server's photo is on the phone. */
export const changedPhoto = perOwner(() => createStore<{ change: Change | null }>(() => ({ change: null })));

/**
 * What shows the employee now. The bootstrap may still have the version from before the change, and then the old photo
 * would flash back. Any other version is a newer photo, from another phone.
 */
export function ownPhoto(
  change: Change | null,
  owner: string | null,
  version: Version,
): { readonly local: string | null; readonly v: Version } {
  const holds = change?.owner === owner && (version === change?.before || version === change?.version);
  return change && holds ? { local: change.uri, v: change.uri === null ? null : version } : { local: null, v: version };
}
