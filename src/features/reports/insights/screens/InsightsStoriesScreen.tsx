import { useEffect, useMemo, useReducer, useState } from 'react';

import { toggled } from '@/core/feature/toggled';
import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import { actionListVM } from '@/features/sales/actionList';
import { insightsPath } from '@/features/sales/biPaths';
import { alphaScreen, insightsSources, vendaroScreen } from '@/features/sales/biScreens';
import type { BiSource } from '@/features/sales/biStore';
import { figureContext } from '@/features/sales/figureContext';
import { useBi, useBiStore } from '@/features/sales/useBi';
import { type SalesBase, useSalesBase } from '@/features/sales/useSalesBase';
import { useSalesData } from '@/features/sales/useSalesRead';
import { LeaveHome } from '@/ui/page/guard/LeaveHome';

import { InsightsSchema } from '../data/answer';
import type { StoryCta } from '../model/cta';
import { brandChipText, scopeLine } from '../model/scope';
import { storyCardsVM } from '../model/storyCards';
import { storyReduce } from '../model/viewer';
import { BrandSheet } from '../parts/BrandSheet';
import { StoryCardBody } from '../parts/StoryCardBody';
import { STORY_GLOWS } from '../parts/storyColors';
import { StoryFrame } from '../parts/StoryFrame';
import { StoryMessage } from '../parts/StoryMessage';

/** The period of one source as a few stories. Each source has a right of its own. */
export function InsightsStoriesScreen({ source }: { source: BiSource }) {
  const base = useSalesBase();
  return insightsSources(base.served)[source] ? <Stories base={base} source={source} /> : <LeaveHome />;
}

function Stories({ base, source }: { base: SalesBase; source: BiSource }) {
  const { ctx, nav, served, viewer, brands } = base;
  const [{ period, filters, names }] = useBi(source);
  const stores = { alpha: useBiStore('alpha'), vendaro: useBiStore('vendaro') };
  const [state, dispatch] = useReducer(storyReduce, {
    index: 0,
    count: 0,
    brandIds: filters.brandIds,
    closed: false,
  });
  const [isChoosing, setChoosing] = useState(false);
  const { brandIds, index, closed } = state;
  const read = useSalesData(insightsPath(source, { period, filters: { ...filters, brandIds } }), InsightsSchema, {
    // the figures of one brand must not stand under the name of another
    dim: false,
    choice: {
      isMade: () => brandIds.length > 0 || stores[source].isMade(),
      reset() {
        dispatch({ type: 'brands', brandIds: [] });
        stores[source].reset();
      },
    },
  });
  const { data, receivedAt } = read;
  const stories = useMemo(() => {
    const tools = { alpha: alphaScreen(served) === 'bi', vendaro: vendaroScreen(served) === 'bi' };
    return data
      ? storyCardsVM(figureContext(ctx, { receivedAt }), data, {
          money: viewer.money,
          period,
          source,
          served: tools,
          brandIds,
        })
      : [];
  }, [ctx, data, receivedAt, viewer.money, period, source, served, brandIds]);

  const count = stories.length;
  useEffect(() => dispatch({ type: 'count', count }), [count]);
  useEffect(() => {
    if (closed) nav.back();
  }, [closed, nav]);

  function open({ tool, href, brandIds: chosen }: StoryCta): void {
    const store = stores[tool];
    store.dispatch({ type: 'filters', filters: { ...store.get().filters, brandIds: chosen } });
    nav.replace(href);
  }
  const scopes = data?.alpha_scopes ?? [];
  const actionList = actionListVM(ctx, { on: served['alpha.action_scope'], scopes, brands, multi: false });
  const story = stories[Math.min(index, count - 1)];
  const chrome = {
    count,
    index,
    brandChip: brandChipText(ctx, brandIds, brands),
    scope: scopeLine(ctx, source, period, data?.filters ?? null, names),
    closeLabel: ctx.t('insights.close'),
    note: joined(data && !read.online && ctx.t('insights.offline_note'), actionList?.rule),
  };
  return (
    <>
      <StoryFrame
        glow={STORY_GLOWS[story?.id ?? 'projected_end']}
        chrome={chrome}
        onNext={() => dispatch({ type: 'next' })}
        onPrev={() => dispatch({ type: 'prev' })}
        onClose={() => dispatch({ type: 'close' })}
        onBrand={brands.length > 1 ? () => setChoosing(true) : undefined}
      >
        {story ? (
          <StoryCardBody key={story.id} ctx={ctx} story={story} onCta={open} onStep={(type) => dispatch({ type })} />
        ) : (
          <StoryMessage ctx={ctx} status={read.status} onRetry={read.refresh} />
        )}
      </StoryFrame>
      {/* not in the frame: a swipe in this window would be one over the story */}
      {isChoosing && (
        <BrandSheet
          title={ctx.t('insights.brands_title')}
          note={ctx.t('insights.brands_note')}
          options={[
            { id: null, label: ctx.t('sales.all_my_brands'), on: brandIds.length === 0 },
            ...brands.map(({ id, name }) => ({ id, label: run(name, ctx.lang), on: brandIds.includes(id) })),
          ]}
          onPick={(id) => dispatch({ type: 'brands', brandIds: id === null ? [] : toggled(brandIds, id) })}
          onClose={() => setChoosing(false)}
        />
      )}
    </>
  );
}
