import { run } from '@/core/format/names';

import { salesPaths } from '../../apiPaths';
import { activeFilterCount, type VendaroSession } from '../../session/vendaroSession';
import { FiltersSchema } from '../../summary';
import type { SalesBase } from '../../useSalesBase';
import { useSalesData } from '../../useSalesRead';

/** The names of what is chosen: the server's lists are only read when one of them has to name something. */
export function useChosen(
  { ctx, brands }: SalesBase,
  session: VendaroSession,
  period: string,
  withDimensions: boolean,
) {
  const hasDimension = activeFilterCount(session, withDimensions) > activeFilterCount(session, false);
  const { data: options } = useSalesData(hasDimension ? salesPaths.filters({ period }) : null, FiltersSchema, {
    optional: true,
  });
  const brandName = run(brands.find(({ id }) => id === session.brand_id)?.name, ctx.lang) || null;
  return { options, brandName, withDimensions };
}
