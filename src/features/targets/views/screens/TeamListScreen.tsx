/*
 * Lists a team's targets by representative and leads to the pages that change them. The brand and
 * month come from chips, then from the props, then from defaults; together they select the data,
 * the view and the month to copy. The chip and action callbacks are handed to SalesPage, while the
 * history button uses the link from the view model.
 */
import { useCallback, useMemo, useState } from 'react';

import { salesPaths } from '@/features/sales/apiPaths';
import { SalesPage } from '@/features/sales/SalesPage';
import { useSalesBase } from '@/features/sales/useSalesBase';
import { useSalesData } from '@/features/sales/useSalesRead';
import { IconButton } from '@/ui/read/IconButton';

import { useMonthCopy } from '../../board/useMonthCopy';
import { TeamTargetsSchema } from '../../data/targetSchemas';
import { teamReviewPath } from '../../links';
import { setsBrands } from '../../targetsView';
import { teamTargetsVM } from '../model/teamTargetsVM';

interface Props {
  brandId: string | null;
  period: string | null;
}

/** A team's targets by name: the way to one person's, to the brand's, and to their history. */
export function TeamListScreen(props: Props) {
  const base = useSalesBase();
  const { ctx, nav, viewer, brands, current, served } = base;
  // Keyed by chip name. The keys brand and month must match the names that teamTargetsVM gives its
  // chips.
  const [chosen, setChosen] = useState<Partial<Record<string, string>>>({});
  // A chosen chip outranks the prop, which outranks the first brand; with no brands at all it is
  // null.
  const brandId = chosen['brand'] ?? props.brandId ?? brands[0]?.id ?? null;
  const period = chosen['month'] ?? props.period ?? current;
  const read = useSalesData(salesPaths.team({ brand_id: brandId, period }), TeamTargetsSchema);
  const prepareCopy = useMonthCopy(brandId, period);

  // A viewer who may not set whole brands gets a brand link that returns null, which makes the
  // view model leave that action out.
  const links = useMemo(
    () => (setsBrands(served['targets.edit'], viewer.variant) ? base.links : { ...base.links, brand: () => null }),
    [base.links, served, viewer.variant],
  );
  const { data, dimmed } = read;
  const vm = useMemo(
    () => data && teamTargetsVM(ctx, data, { brands, brandId, money: viewer.money, links, current }),
    [ctx, data, brands, brandId, viewer.money, links, current],
  );
  const history = vm?.history;
  // The updater form keeps the other choice, so switching brand does not reset the month.
  const chip = useCallback((name: string, value: string) => setChosen((before) => ({ ...before, [name]: value })), []);
  // the only action: to take over the month before
  const action = useCallback(() => {
    // Nothing happens without a brand or while the read is dimmed, when the list on screen may not
    // match the selection.
    if (!brandId || dimmed) return;
    // The copy is prepared before the review page opens for the same brand and period.
    prepareCopy();
    nav.open(teamReviewPath(brandId, period));
  }, [brandId, period, dimmed, prepareCopy, nav]);
  return (
    <SalesPage
      base={base}
      title={ctx.t('sales.team_targets')}
      read={read}
      items={vm?.items}
      notFound="card"
      chip={chip}
      action={action}
      trailing={
        history && <IconButton icon="clock" label={ctx.t('sales.target_history')} onPress={() => nav.open(history)} />
      }
    />
  );
}
