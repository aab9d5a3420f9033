import { tx, type ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import type { PageQuery } from '@/ui/looks/collect/CollectPage';
import { Note } from '@/ui/status/Note';

import { errorKeyOf } from '../data/rqError';
import { rt } from '../formats';

/** For a read beside the page's own, which pulling the page does not repeat. Nothing unless it has failed. */
export function ReadFailure({ ctx, query }: { ctx: ViewContext; query: PageQuery<unknown> }) {
  if (!query.isError || query.data !== undefined) return null;
  const isOffline = errorKeyOf(query.error) === 'err_offline';
  return (
    <>
      <Note tone="warning" text={rt(ctx)(isOffline ? 'err_read_offline' : 'err_generic')} />
      <GhostButton label={tx(ctx, 'collect.try_again') ?? ''} icon="refresh" onPress={() => void query.refetch()} />
    </>
  );
}
