/*
 * Shows the home list of design requests, campaigns and boosts. The route turns the `kind`
 * parameter into a starting filter, and the screen gathers four reads plus the rows still on the
 * phone and hands them to homeItems, which returns one flat list of items. HomeCell draws each
 * item and reports back: a chip changes the filter, the section link sets `doneAll`, and either
 * change rebuilds the list.
 */
import { useCallback, useMemo, useState } from 'react';

import { oneOf } from '@/core/feature/parse';
import { LongList } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { Frame } from '@/ui/read/Frame';
import { Header } from '@/ui/read/Header';

import { BOOSTS_READ, CAMPAIGNS_READ, catalogRead, OVERVIEW_READ, REQUESTS_READ } from '../desk/apiPaths';
import { categoryOf, parseCatalog } from '../desk/catalog';
import { useLocalRows } from '../desk/designOutbox';
import { hiddenOrGated } from '../desk/hiddenOrGated';
import { parseOverview, parseRequests } from '../desk/requestSchemas';
import { StaleLine } from '../desk/Unread';
import { useBase, useDesignRead } from '../desk/useBase';
import { useParam } from '../desk/useParam';
import { HOME_KINDS, type HomeKind, REQUEST_MUTATION } from '../links';
import { parseBoosts, parseCampaigns } from '../plans/planSchemas';
import { HomeCell } from './HomeCell';
import { type HomeItem, homeItems } from './homeItems';

export function DesignHomeRoute() {
  const kind = oneOf(useParam()('kind'), HOME_KINDS) ?? 'all';
  // The key remounts the screen when the parameter changes. Without it a new `start` would be
  // ignored, since useState reads it only on the first render, and `doneAll` would carry over.
  return <DesignHomeScreen key={kind} start={kind} />;
}

function DesignHomeScreen({ start }: { readonly start: HomeKind }) {
  const base = useBase('/services');
  const { ctx, nav, served, source, viewerId } = base;
  const [kind, setKind] = useState(start);
  const [doneAll, setDoneAll] = useState(false);
  const overview = useDesignRead(base, OVERVIEW_READ, parseOverview);
  const list = useDesignRead(base, REQUESTS_READ, parseRequests);
  const campaigns = useDesignRead(base, served.campaigns ? CAMPAIGNS_READ : null, parseCampaigns, { optional: true });
  const boosts = useDesignRead(base, served.boosts ? BOOSTS_READ : null, parseBoosts, { optional: true });
  const local = useLocalRows(REQUEST_MUTATION, list.receivedAt);

  const items = useMemo(() => {
    const stored = (brandId: string | null) => parseCatalog(source.peek(catalogRead(brandId))?.body);
    // 'all', 'designs' and 'ready' share one status because their requests come from the same
    // list. Campaigns and boosts get a status only where they are served; homeItems takes a
    // missing one as ready.
    return homeItems(ctx, {
      overview: overview.data,
      list: list.data?.items ?? null,
      campaigns: campaigns.data,
      boosts: boosts.data,
      local,
      viewerId,
      kind,
      doneAll,
      statuses: {
        all: list.status,
        designs: list.status,
        ready: list.status,
        ...(served.campaigns && { campaigns: campaigns.status }),
        ...(served.boosts && { boosts: boosts.status }),
      },
      mayFile: served.create || served.campaigns || served.boosts || served.readyPosts,
      // The catalogue stored under null stands in only when the brand's own gives nothing. A brand
      // catalogue that parses is used even if it lacks the code.
      namesOf: (brandId, code) => ({
        brand: overview.data?.account.brands.find((brand) => brand.id === brandId)?.name,
        category: categoryOf(stored(brandId) ?? stored(null), code)?.label,
      }),
    });
  }, [
    ctx,
    source,
    served,
    viewerId,
    kind,
    doneAll,
    local,
    overview.data,
    list.data,
    list.status,
    campaigns.data,
    campaigns.status,
    boosts.data,
    boosts.status,
  ]);

  const renderItem = useCallback(
    ({ item }: { item: HomeItem }) => (
      <HomeCell
        ctx={ctx}
        item={item}
        onOpen={nav.open}
        onRetry={source.touch}
        onKind={setKind}
        onAllDone={() => setDoneAll(true)}
      />
    ),
    [ctx, nav, source],
  );
  // Whatever hiddenOrGated returns replaces the whole screen; only null or undefined lets the list
  // through. One stale line serves two reads, and the overview takes precedence over the list.
  return (
    hiddenOrGated({ ...base, gated: base.locked }, overview, list) ?? (
      <Frame>
        <Header ctx={ctx} title={ctx.t('design.design_requests')} onBack={nav.back} />
        <LongList
          data={items}
          renderItem={renderItem}
          ListHeaderComponent={<StaleLine ctx={ctx} read={overview.stale ? overview : list} />}
          refreshControl={<PullToRefresh />}
        />
      </Frame>
    )
  );
}
