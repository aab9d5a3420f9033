import { queryClient } from '@/core/storage/queryCache';

import { signedInId } from '../base/fieldUser';
import { areasQuery } from './areas';
import { syncClientDirectory } from './clientDirectory';
import { refreshFieldPack } from './fieldPack';

/** All that the field needs without a network, the smallest first. Within half an hour it costs nothing. */
export async function refreshClientBook(): Promise<void> {
  const id = signedInId();
  if (!id) return;
  // the stored query is the areas' only copy, and a new client needs one
  if (await refreshFieldPack()) await queryClient.prefetchQuery(areasQuery(id));
  if (id === signedInId()) await syncClientDirectory();
}
