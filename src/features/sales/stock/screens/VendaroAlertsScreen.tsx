/*
 * Reads the alerts of the chosen brand and lays them out as rows: figures, an optional insight,
 * tabs, then the product cards of the open tab. The reply becomes a view model in a memo; rowsOf
 * turns that into BiRow objects whose node functions are called later by drawRow. The tab and the
 * unfolded cards are local to the screen, while the brand comes from the choice shared with the
 * supplier stock screen.
 */
import { useMemo, useState } from 'react';

import { Segmented } from '@/ui/form/Segmented';
import { AlertBox } from '@/ui/read/cells/AlertBox';
import { items } from '@/ui/read/cells/items';
import { Kpis } from '@/ui/read/cells/Kpis';
import { Frame } from '@/ui/read/Frame';
import { Header } from '@/ui/read/Header';
import { ReadBodyOf } from '@/ui/read/ReadBody';
import { StateCard } from '@/ui/status/StateCard';

import { salesPaths } from '../../apiPaths';
import { type BiRow, cardRow } from '../../bi/biRows';
import { SubLine } from '../../bi/SubLine';
import { PillRow } from '../../kit/PillRow';
import { useOpenSet } from '../../kit/useOpenSet';
import { useSalesBase } from '../../useSalesBase';
import { useSalesData } from '../../useSalesRead';
import { VendaroAlertsSchema } from '../data/stockSchemas';
import { ALERT_TABS, type AlertTab, vendaroAlertsVM } from '../model/vendaroAlertsVM';
import { BrandChoice, stockBrandChoice, useStockBrand } from '../parts/BrandChoice';
import { ProductCard } from '../parts/ProductCard';

/** What is out, expiring or on offer at the distributors, for one brand. */
export function VendaroAlertsScreen() {
  const base = useSalesBase();
  const { ctx, nav, viewer } = base;
  const brand_id = useStockBrand(base)?.id;
  // never dimmed: another brand's green tick would stand under this one's name
  const read = useSalesData(brand_id ? salesPaths.vendaroAlerts({ brand_id }) : null, VendaroAlertsSchema, {
    dim: false,
    choice: stockBrandChoice(),
  });
  const [tab, setTab] = useState<AlertTab>('out');
  const [opened, toggle] = useOpenSet(brand_id);
  const { data } = read;
  // A hidden reply yields no view model, which makes the body below take the locked card in place
  // of rows.
  const vm = useMemo(() => (data && !data.hidden ? vendaroAlertsVM(ctx, data, viewer) : null), [ctx, data, viewer]);

  // Takes the view model as an argument so that it cannot be null in here; the caller checks
  // first.
  function rowsOf({ kpis, insight, lists }: NonNullable<typeof vm>): BiRow[] {
    // The counts come from the lists of all the tabs, so they stay the same whichever tab is open.
    const tabs = ALERT_TABS.map((value) => ({
      value,
      label: ctx.t(`sales.va_tab_${value}`),
      count: lists[value].length,
      selected: value === tab,
    }));
    const cards = lists[tab].map((card): BiRow => {
      // The tab is part of the key, so a product listed under two tabs unfolds in each separately:
      // opening out:17 leaves the other card closed.
      const key = `${tab}:${card.key}`;
      return {
        key,
        node: () => (
          <ProductCard
            card={card}
            open={opened.has(key)}
            onToggle={() => toggle(key)}
            label={ctx.t('sales.va_expand')}
          />
        ),
      };
    });
    const empty = () => (
      <StateCard
        icon="check"
        tone="green"
        title={ctx.t(`sales.va_empty_${tab}_title`)}
        body={ctx.t(`sales.va_empty_${tab}_body`)}
      />
    );
    return items<BiRow>(
      cardRow('kpis', () => <Kpis cols={2} tiles={kpis} />),
      insight ? cardRow('insight', () => <AlertBox text={insight} />) : null,
      cardRow('tabs', () => <Segmented segments={tabs} onSelect={setTab} />),
      cards.length > 0 ? cards : cardRow('empty', empty),
    );
  }
  const locked = cardRow('hidden', () => (
    <StateCard icon="lock" title={ctx.t('sales.va_hidden_title')} body={ctx.t('sales.va_hidden_body')} />
  ));
  return (
    <Frame>
      <Header ctx={ctx} title={ctx.t('sales.vendaro_alerts')} onBack={nav.back}>
        <PillRow>
          <BrandChoice base={base} />
          <SubLine text={vm?.updated} />
        </PillRow>
      </Header>
      <ReadBodyOf
        ctx={ctx}
        // a missing answer does not say that all is well
        read={read.status === 'not_found' ? { ...read, status: 'error' } : read}
        items={vm ? rowsOf(vm) : [locked]}
        drawItem={drawRow}
        inert={nav.inert}
      />
    </Frame>
  );
}

/**
 * Defined outside the component, so its identity stays the same between renders; it is read at
 * render time, when the module has finished loading.
 */
const drawRow = ({ node }: BiRow) => node();
