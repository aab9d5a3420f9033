/*
 * Shows one pharmacy with its contacts, recent orders and usual purchases. The key makes the path,
 * the answer becomes a page model, and the title, the line below it and the rows are taken from
 * that model. Until it is there, the header makes do with the title handed in or the key.
 */
import { openLink } from '@/platform/links/openLink';
import { LeaveHome } from '@/ui/page/guard/LeaveHome';
import { Frame } from '@/ui/read/Frame';
import { Header } from '@/ui/read/Header';
import { type Contact, PharmacyHeroCard } from '@/ui/read/sales/PharmacyHeroCard';

import { BiList } from '../../bi/BiList';
import { cardRow, sectionRows, shareRows, titleRow } from '../../bi/biRows';
import { FilterRow } from '../../bi/FilterRow';
import { SubLine } from '../../bi/SubLine';
import { useBiBase } from '../../bi/useBiBase';
import { vendaroBiPaths } from '../../biPaths';
import { useSalesData } from '../../useSalesRead';
import { PharmacyBiSchema } from '../data/channelSchemas';
import { pharmacyPageVM } from '../model/pharmacyVMs';
import { titled } from '../parts/channelRows';

/** When a pharmacy last ordered, whom to call, and what it buys. No period acts on it. */
export function VendaroPharmacyScreen({ pharmacyKey, title }: { pharmacyKey: string; title: string | null }) {
  const base = useBiBase('vendaro');
  const { ctx, nav, s, figures } = base;
  // An empty key gives a null path, so no address is built from it.
  const read = useSalesData(pharmacyKey ? vendaroBiPaths.pharmacy(pharmacyKey, s) : null, PharmacyBiSchema, {
    choice: base.store,
  });
  if (read.status === 'not_found') return <LeaveHome />;
  // `||` and not `??`, so that an empty title also gives way to the key.
  const fallbackTitle = title || pharmacyKey;
  const vm = read.data && pharmacyPageVM(ctx, read.data, { money: figures.money, fallbackTitle });
  // While `nav.inert` is set, the `||` stops at its first side and the press opens nothing.
  const contact = ({ href }: Contact) => void (nav.inert || openLink(href));
  // The read lends its status and the model takes the place of its data, so `page` here is the
  // model and not the answer.
  const rows = sectionRows(ctx, 'ph', { ...read, data: vm }, 'hero', (page) => [
    cardRow('ph:hero', () => (
      <PharmacyHeroCard vm={page} lastOrderLabel={ctx.t('sales.bi_last_order')} onContact={contact} />
    )),
    ...titled(titleRow('ph:orders', ctx.t('sales.recent_orders')), shareRows('ph:orders', page.orders)),
    ...titled(titleRow('ph:usual', ctx.t('sales.bi_usual_buys')), shareRows('ph:usual', page.usual)),
  ]);
  return (
    <Frame>
      <Header ctx={ctx} title={vm?.title ?? fallbackTitle} onBack={nav.back}>
        <SubLine text={vm?.sub} />
      </Header>
      <BiList
        base={base}
        rows={rows}
        reads={[read]}
        header={<FilterRow base={base} without={['period', 'province', 'sku']} />}
      />
    </Frame>
  );
}
