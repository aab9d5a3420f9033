/*
 * Shows one item drilled out of a report, from route params to drawn sections. The params become a
 * path, the path is read live, and drillVM turns the raw answer into a DrillView of unrendered
 * copy that Body and Rows put into words. Exactly one of four states fills the space under the
 * header: no path, pending, failed or of another kind, or a view. The components that open the
 * long-press menu sit below the provider, which is why the provider wraps the whole frame.
 */
import { useLocalSearchParams } from 'expo-router';
import { View } from 'react-native';

import { recordOrNull } from '@/core/feature/parse';

import { type FoundersWord, joinCopy, msg } from '../../copy/copy';
import { paramOf, periodCopy, type RouteParams } from '../../copy/period';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { OF_TODAY, useLive } from '../../data/get';
import { foundersKeys } from '../../data/keys';
import { BackRow } from '../../kit/BackRow';
import { BoardSkeleton } from '../../kit/BoardSkeleton';
import { FoundersFrame } from '../../kit/FoundersFrame';
import { FoundersHeader } from '../../kit/FoundersHeader';
import { FoundersSection } from '../../kit/FoundersSection';
import { LoadError } from '../../kit/LoadError';
import { PullControl } from '../../kit/PullControl';
import { Quiet } from '../../kit/Quiet';
import { useBack } from '../../kit/useBack';
import { LongPressMenuProvider, useLongPressOpener } from '../../menu/LongPressMenu';
import { DRILL_PASS, type DrillKind, drillPath, isDrillKind } from '../../report-wire/drillPaths';
import { FreshLine } from '../frame/FreshLine';
import { Headline } from '../parts/Headline';
import { RankedList } from '../parts/RankedList';
import type { DrillSection, DrillView } from './copy';
import { OpenRows } from './OpenRows';
import { drillVM } from './view';

const TITLE = {
  pharmacy_orders: 'drill_title_pharmacy',
  rep_visits: 'drill_title_rep',
  brand_products: 'drill_title_brand',
  debt_invoices: 'drill_title_debt',
} as const satisfies Readonly<Record<DrillKind, FoundersWord>>;

/**
 * Reads the route into a known kind, a label and a path. The path is falsy when the kind is not a
 * drill kind or the id is missing, so no request is built from a half-filled route.
 */
function useDrillRoute() {
  const params: RouteParams = useLocalSearchParams();
  const [kind, id, label] = [paramOf(params['kind']), paramOf(params['id']), paramOf(params['label'])];
  // Copies just the params named in DRILL_PASS, so other route params never reach drillPath
  // through this object.
  const extra = Object.fromEntries(DRILL_PASS.map((name) => [name, paramOf(params[name])]));
  const known = isDrillKind(kind) ? kind : null;
  return { kind: known, label, path: known && id && drillPath(known, id, extra) };
}

/** One pharmacy, representative, brand or debtor out of a report. */
export function DrillScreen() {
  const { t, r, lang } = useBoardCopy();
  const { kind, label, path } = useDrillRoute();
  // A falsy path of any sort becomes null. The states below test the path together with isPending,
  // so a route with nothing to ask for shows its quiet note and no skeleton.
  const read = useLive(foundersKeys.drill, path || null, { parse: recordOrNull, ...OF_TODAY });
  const goBack = useBack();
  // An error hides the view even when earlier data is still held, so LoadError and Body are never
  // drawn together.
  const view = kind && read.data && !read.isError ? drillVM(kind, read.data, lang) : null;
  const name = kind && msg(TITLE[kind]);
  // While no view exists this holds the kind's name alone; the view then adds its own sub and the
  // period the server echoed.
  const sub = joinCopy([name, view?.sub, view && periodCopy(view.period, lang)]);
  // Undefined means nothing has arrived. An answer that arrived but gives no view, because
  // recordOrNull refused it or drillVM found neither of the kind's parts, is shown through
  // LoadError, not as an empty page.
  const isOther = read.data !== undefined && !view;
  return (
    <LongPressMenuProvider>
      <FoundersFrame refreshControl={<PullControl />}>
        <BackRow label={t('founders.tab_reports')} onPress={goBack} />
        <FoundersHeader title={view?.title ?? label ?? r(name)} sub={r(sub)} />
        {!path && <Quiet text={t('founders.report_not_ready')} />}
        {path && read.isPending && <BoardSkeleton />}
        {path && (read.isError || isOther) && (
          <LoadError
            error={read.error}
            failed={t('founders.report_error')}
            notFound={t('founders.report_not_ready')}
            onRetry={() => void read.refetch()}
          />
        )}
        {view && <Body view={view} />}
      </FoundersFrame>
    </LongPressMenuProvider>
  );
}

/**
 * Draws the figures, the sections in the order the view model gave them, and the freshness line
 * last. Rendered section titles serve as React keys, so two sections of one view must not share a
 * title.
 */
function Body({ view: { figures, sections, period, freshness } }: { view: DrillView }) {
  const { r, lang } = useBoardCopy();
  // The first figure becomes the headline and the rest its tiles, so the order of figures in the
  // view models decides which one leads. With no figures, lead is undefined and the headline is
  // left out.
  const [lead, ...tiles] = figures;
  return (
    <>
      {lead && (
        <Headline
          label={r(joinCopy([lead.label, periodCopy(period, lang)]))}
          value={r(lead.value)}
          tiles={tiles.map(({ label, value, tone }) => ({ label: r(label), value: r(value), tone }))}
        />
      )}
      {sections.map((section) => (
        <View key={r(section.title)}>
          <FoundersSection title={r(section.title)} />
          <Rows {...section} />
        </View>
      ))}
      <FreshLine freshness={freshness} />
    </>
  );
}

/**
 * Chooses one of three bodies for a section: a quiet note for no rows, OpenRows, or a plain
 * RankedList. The note on further rows is independent of that choice.
 */
function Rows({ rows, more }: DrillSection) {
  const { t, r } = useBoardCopy();
  const openMenu = useLongPressOpener();
  // A single row with lines turns the whole section into OpenRows, which draws neither tone nor
  // pct. Among the view models, orders are the rows that carry lines.
  const isOpening = rows.some(({ lines }) => lines && lines.length > 0);
  // Gives undefined, not an empty handler, when there is no opener, so the row gets no long press
  // at all.
  const menuOf = (title: string, sub: string) => (openMenu ? () => openMenu({ title, sub }) : undefined);
  return (
    <>
      {rows.length === 0 && <Quiet text={t('founders.drill_empty')} />}
      {isOpening && <OpenRows rows={rows} />}
      {rows.length > 0 && !isOpening && (
        <RankedList
          ranked={false}
          rows={rows.map(({ key, title, sub, value, tone, pct }) => ({
            key,
            title: r(title),
            sub: r(sub),
            value: r(value),
            tone,
            pct,
            onLongPress: menuOf(r(title), r(joinCopy([sub, value]))),
          }))}
        />
      )}
      {more && <Quiet text={r(more)} />}
    </>
  );
}
