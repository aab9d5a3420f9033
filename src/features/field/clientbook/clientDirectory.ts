import { breathe } from '@/core/async/breathe';
import { perOwner } from '@/core/feature/perOwner';
import { bffFetch } from '@/core/net/bff';
import { withQuery } from '@/core/net/paths';
import { isViewingAs } from '@/core/session/view-as/viewAs';
import { vault } from '@/core/storage/vault';

import { createDirectory, DIR_PAGE } from './directory/createDirectory';
import type { DirectoryHit, SearchOptions } from './directory/search';
import type { DirectoryClient } from './directory/table';
import { type PackClient, toPackClient } from './packClient';

const fetchPage = async (since: string): Promise<unknown> =>
  (await bffFetch(withQuery('/field/client-directory', { since, limit: DIR_PAGE }), { timeoutMs: 45_000 })).body;

const directory = perOwner(() => createDirectory({ ...vault, fetchPage, breathe }));

/** Never while viewing as somebody: that database lies in memory, and is thrown away. */
export const syncClientDirectory = async (options?: { readonly force?: boolean }): Promise<boolean> =>
  !isViewingAs() && directory().syncClientDirectory(options);

export const directoryReady = (): boolean => directory().directoryReady();
export const directorySize = (): number => directory().directorySize();
const directoryClient = (id: string): DirectoryClient | null => directory().directoryClient(id);

/** By the words of a name, or without any by the place. It answers within a frame. */
export const searchDirectory = (text: string, options?: SearchOptions): DirectoryHit[] =>
  directory().searchDirectory(text, options);

/** The directory does not know whose a client is: ask `packClient` first. */
export const strangerOf = ({ client_type: type, geofence_m: radius, ...client }: DirectoryClient): PackClient =>
  toPackClient({ ...client, client_type: type ?? undefined, geofence_radius_m: radius, first_visit: true });

export function directoryPackClient(id: string): PackClient | null {
  const client = directoryClient(id);
  return client && strangerOf(client);
}
