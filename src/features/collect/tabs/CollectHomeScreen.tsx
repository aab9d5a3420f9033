import { Redirect } from 'expo-router';

import type { TextKey } from '@/core/lang/i18n';
import { GhostButton } from '@/ui/button/GhostButton';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { isNotForMe } from '@/ui/looks/collect/CollectPage';
import { fmt } from '@/ui/looks/collect/collectText';
import { SectionHead } from '@/ui/looks/collect/SectionHead';
import { UpdatedLine } from '@/ui/looks/collect/UpdatedLine';
import { LeaveHome } from '@/ui/page/guard/LeaveHome';
import { joinA11y } from '@/ui/text/joinA11y';

import { attentionView } from '../data/attentionView';
import { daysOld } from '../data/daysPill';
import { type HomeData, useCollectHome } from '../data/homeReads';
import { periodRange } from '../data/ranges';
import { useCollectMe } from '../data/useCollectMe';
import { AmountRow } from '../kit/AmountRow';
import { Amount, Meta } from '../kit/captions';
import { ExpiryCheckCard } from '../kit/expiryCards';
import { DiscountsCard, ReportsCard, ReturnsCard } from '../kit/InboxCards';
import { Across, Grow, Wrap } from '../kit/layout';
import { Page } from '../kit/Page';
import { Paged } from '../kit/Paged';
import { useCollect } from '../kit/useCollect';
import {
  COLLECT_DEBTS_PATH,
  COLLECT_DISCOUNTS_PATH,
  COLLECT_PRINTER_PATH,
  COLLECT_REPORTS_PATH,
  COLLECT_RETURNS_PATH,
  COLLECT_TEAM_PATH,
  collectPaidPath,
} from '../links';
import { CollectTabs } from './CollectTabs';
import { DayStrip } from './DayStrip';

export function CollectHomeScreen() {
  const { t, today } = useCollect();
  const query = useCollectHome();
  if (query.data === undefined && query.isError && isNotForMe(query.error)) return <Elsewhere />;
  return (
    <Page title={t('collect.title')} back="/services" query={query} tabs={<CollectTabs active="home" />}>
      {(d) => <Home d={d} age={daysOld(today, query)} />}
    </Page>
  );
}

/** Whoever has no accounts of their own goes to their team, to the debts, or out. */
function Elsewhere() {
  const { data, isPending } = useCollectMe();
  if (isPending) return null;
  if (data && data.team_count > 0) return <Redirect href={COLLECT_TEAM_PATH} />;
  return data?.debts_view ? <Redirect href={COLLECT_DEBTS_PATH} /> : <LeaveHome />;
}

function HomeTile({ k, v, red = false, path }: { k: TextKey; v: number; red?: boolean; path?: string }) {
  const { t, nav } = useCollect();
  return (
    <Grow>
      <CardRow
        label={joinA11y(`${t(k)} ${fmt(v)}`, t('collect.paid_open'))}
        onPress={path ? () => nav.open(path) : undefined}
      >
        <Meta text={t(k)} lines={1} />
        <Amount big value={v} ink={red ? 'redInk' : 'primary'} />
        {path && <Meta text={t('collect.paid_open')} ink="blueInk" />}
      </CardRow>
    </Grow>
  );
}

function Home({ d, age }: { d: HomeData; age: number }) {
  const { ctx, t, nav, today } = useCollect();
  const ofToday = useCollectHome('day').data;
  const ofMonth = useCollectHome('month').data;
  const paidIn = (period: 'today' | 'month') => collectPaidPath(periodRange(period, today, null));
  const rows = d.attention
    .filter(({ kind }) => age === 0 || kind !== 'due_today')
    .map((item, at) => ({ key: String(at), view: attentionView(item, t, age) }));
  return (
    <>
      <UpdatedLine ctx={ctx} asOf={d.as_of} />
      <Across>
        {ofToday && <HomeTile k="collect.collected_today" v={ofToday.collected_today_iqd} path={paidIn('today')} />}
        {ofMonth && <HomeTile k="collect.collected_month" v={ofMonth.collected_month_iqd} path={paidIn('month')} />}
      </Across>
      <Across>
        <HomeTile k="collect.open_amount" v={d.open_iqd} />
        <HomeTile k="collect.overdue" v={d.overdue_iqd} red={d.overdue_iqd > 0} />
      </Across>
      <CardRow>
        <Meta text={t('collect.last_days')} />
        <DayStrip days={d.days} />
      </CardRow>
      <ReturnsCard ctx={ctx} />
      <ReportsCard ctx={ctx} />
      <DiscountsCard ctx={ctx} />
      {rows.length > 0 && <SectionHead title={t('collect.attention')} />}
      <Paged items={rows}>{({ key, view }) => <AmountRow key={key} {...view} />}</Paged>
      <ExpiryCheckCard />
      <Wrap>
        <GhostButton label={t('collect.rets_title')} onPress={() => nav.open(COLLECT_RETURNS_PATH)} />
        <GhostButton label={t('collect.reps_title')} onPress={() => nav.open(COLLECT_REPORTS_PATH)} />
        <GhostButton label={t('collect.disc_list_title')} onPress={() => nav.open(COLLECT_DISCOUNTS_PATH)} />
        <GhostButton icon="print" label={t('collect.printer_title')} onPress={() => nav.open(COLLECT_PRINTER_PATH)} />
      </Wrap>
    </>
  );
}
