/*
 * Shows whether sending is on, the links to the shares and customers pages, the newest files and
 * then all runs. The overview is turned into one flat list whose items already hold their drawn
 * nodes. Two things are shared by all cards: the download, which runs for one file at a time, and
 * the id of the open run. A change in either rebuilds the items on the next render, which is how
 * it reaches the cards.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { type Nav, useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import type { ViewContext } from '@/core/format/viewContext';
import { Card } from '@/ui/list/Card';
import { Divider } from '@/ui/list/Divider';
import { LongList } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { Row } from '@/ui/list/Row';
import { SectionHead } from '@/ui/looks/collect/SectionHead';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { EGO_CUSTOMERS_PATH, EGO_SHARES_PATH } from '../../links';
import type { EgoOverview } from '../data/answers';
import { useEgoDownload } from '../data/download';
import { useEgoOverview } from '../data/reads';
import { runVM } from '../model/runs';
import { FeedPage } from '../parts/FeedPage';
import { CurrentRun, RunCard } from '../parts/RunCard';

/** What the principal is sent: the files of each run. */
export function EgoHomeScreen() {
  const ctx = useCtx(useNow());
  const nav = useNav(false, '/services');
  const read = useEgoOverview();
  const { busy, outcome, download } = useEgoDownload();
  // One id for the whole list, so opening a run closes the one that was open; a tap on the open
  // one sets null and closes it.
  const [open, setOpen] = useState<string | null>(null);

  // Builds the list from top to bottom. The heading of the current files appears only when there
  // are some, whereas the heading of all runs always stands and is followed by a text when there
  // are none.
  function itemsOf({ sendingEnabled, current, runs }: EgoOverview) {
    // The current cards and the run cards get the same busy and onShare, so a download begun in
    // one disables the buttons in the others. The promise is dropped on purpose, as the result
    // comes back through outcome.
    const files = { ctx, busy, onShare: (id: string, name: string) => void download(id, name) };
    const head = (key: string, title: string) => ({ key, type: 'head', node: <Head title={title} /> });
    // A run can be in current and in runs at once, so its id alone would not be a unique key. With
    // the prefixes, a run with id 7 becomes current:7 and run:7.
    return [
      { key: 'top', type: 'top', node: <Top ctx={ctx} nav={nav} isOn={sendingEnabled} /> },
      ...(current.length > 0 ? [head('current', ctx.t('ego.current_files'))] : []),
      ...current.map((run) => ({
        key: `current:${run.id}`,
        type: 'current',
        node: <CurrentRun {...files} run={runVM(ctx, run)} />,
      })),
      head('all', ctx.t('ego.all_files')),
      ...(runs.length === 0 ? [{ key: 'empty', type: 'empty', node: <Empty text={ctx.t('ego.no_runs')} /> }] : []),
      ...runs.map((run) => ({
        key: `run:${run.id}`,
        type: 'run',
        node: (
          <RunCard
            {...files}
            run={runVM(ctx, run)}
            isOpen={open === run.id}
            onToggle={() => setOpen(open === run.id ? null : run.id)}
          />
        ),
      })),
    ];
  }
  // The banner appears for two outcomes only, offline and failed, and each picks its text by name:
  // offline leads to ego.file_offline. A further outcome would need both a place in this condition
  // and a text.
  return (
    <FeedPage
      ctx={ctx}
      nav={nav}
      title={ctx.t('ego.title')}
      read={read}
      icon="wifioff"
      head={(outcome === 'offline' || outcome === 'failed') && <ErrorBanner text={ctx.t(`ego.file_${outcome}`)} />}
    >
      {(overview) => <LongList data={itemsOf(overview)} renderItem={drawItem} refreshControl={<PullToRefresh />} />}
    </FeedPage>
  );
}

/**
 * Since each item brings its own node, this needs nothing from the screen and can stand outside
 * it, which keeps it the same function on every render.
 */
const drawItem = ({ item }: { item: { readonly key: string; readonly node: React.ReactNode } }) => (
  <View style={{ paddingBottom: 10 }}>{item.node}</View>
);

const Head = ({ title }: { title: string }) => (
  <View style={{ paddingTop: 14 }}>
    <SectionHead title={title} />
  </View>
);

const Empty = ({ text }: { text: string }) => (
  <Text variant="body" style={{ color: tokens.textColors.secondary }}>
    {text}
  </Text>
);

/**
 * The note shows the state of sending but offers no switch. Both rows hand their path to nav.open.
 */
const Top = ({ ctx, nav, isOn }: { ctx: ViewContext; nav: Nav; isOn: boolean }) => (
  <View style={{ gap: 14 }}>
    <Note
      tone={isOn ? 'success' : 'warning'}
      title={ctx.t(isOn ? 'ego.sending_on' : 'ego.sending_off')}
      text={ctx.t('ego.read_only_note')}
    />
    <Card>
      <Row
        tile="trust"
        icon="chart"
        title={ctx.t('ego.open_shares')}
        meta={ctx.t('ego.open_shares_meta')}
        target={EGO_SHARES_PATH}
        onOpen={nav.open}
      />
      <Divider />
      <Row
        tile="stone"
        icon="users"
        title={ctx.t('ego.open_customers')}
        meta={ctx.t('ego.open_customers_meta')}
        target={EGO_CUSTOMERS_PATH}
        onOpen={nav.open}
      />
    </Card>
  </View>
);
