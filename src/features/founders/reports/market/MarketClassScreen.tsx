/*
 * Shows the products of one market class with their share, their change and a bar for each. The
 * class code, filters and period come from the route, and together they make the path that useLive
 * reads. Products then turns the parsed rows into those of a RankedList.
 */
import { useLocalSearchParams } from 'expo-router';

import { isolateRuns } from '@/core/format/bidi';

import { joinCopy, msg, text } from '../../copy/copy';
import { barPcts, pctText, pointsVM } from '../../copy/figures';
import { paramOf, type RouteParams } from '../../copy/period';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { useLive } from '../../data/get';
import { foundersKeys } from '../../data/keys';
import { BackRow } from '../../kit/BackRow';
import { FoundersFrame } from '../../kit/FoundersFrame';
import { FoundersHeader } from '../../kit/FoundersHeader';
import { Loaded } from '../../kit/Loaded';
import { PullControl } from '../../kit/PullControl';
import { Quiet } from '../../kit/Quiet';
import { useBack } from '../../kit/useBack';
import { reportRoute } from '../../report-wire/reportKeys';
import { marketClassPath, routeState } from '../../report-wire/reportPaths';
import { RankedList } from '../parts/RankedList';
import { type MarketClass, parseMarketClass } from './parse';

/** One class of the market, product by product. */
export function MarketClassScreen() {
  const { t } = useBoardCopy();
  const params: RouteParams = useLocalSearchParams();
  const code = paramOf(params['code']);
  // Read with the market report's own key, as MarketReportScreen writes the parameters with that
  // key too. The two must stay the same, or the shares here would not match the card that was
  // pressed.
  const { filters, period } = routeState('market', params);
  // Without a code in the route there is no path to build, and the empty value is handed to
  // useLive in its place.
  const path = code && marketClassPath(code, filters, period);
  const read = useLive(foundersKeys.marketClass, path, { parse: parseMarketClass });
  // The market report is given as the route to go back to, for a page that was opened directly.
  const goBack = useBack(reportRoute('market'));
  // The title is a general one until the answer brings the name of the class.
  return (
    <FoundersFrame refreshControl={<PullControl />}>
      <BackRow label={t('founders.report_market')} onPress={goBack} />
      <FoundersHeader
        title={read.data?.class_name ?? t('founders.market_class')}
        sub={t('founders.market_class_sub')}
      />
      <Loaded read={read} failed={t('founders.report_error')} notFound={t('founders.report_not_ready')}>
        {(of) => <Products of={of} />}
      </Loaded>
    </FoundersFrame>
  );
}

function Products({ of: { rows } }: { of: MarketClass }) {
  const { t, r, lang } = useBoardCopy();
  if (rows.length === 0) return <Quiet text={t('founders.no_market_rows')} />;
  // Worked out over the whole list at once, and matched to the rows by position, so the order must
  // not change in between. A missing share counts as 0 for the bar only; the printed value still
  // gets the null.
  const bars = barPcts(rows.map((row) => row.share_pct ?? 0));
  // The position is part of each key because two products may bear the same name. The sub line
  // joins the mark for our own products with the company, and either may be missing.
  return (
    <RankedList
      rows={rows.map(({ name, company, share_pct: share, delta_pts: points, is_ours: isOurs }, at) => ({
        key: `${name}-${at}`,
        title: isolateRuns(name, lang),
        sub: r(joinCopy([isOurs ? msg('ours') : null, company ? text(isolateRuns(company, lang)) : null])),
        value: pctText(share, lang),
        delta: pointsVM(points, lang),
        pct: bars[at],
        // any tone but "down" and "warn" sets the figure apart
        tone: isOurs ? 'ours' : null,
      }))}
    />
  );
}
