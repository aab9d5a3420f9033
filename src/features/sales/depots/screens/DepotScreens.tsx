/*
 * The list of depots and the page of one depot. Each screen turns the link's parameters into a
 * range and a scope, builds a request path from them with the session's brand, and maps the parsed
 * answer to items. A new range changes the path and so what is read. The list passes its scope and
 * range into each depot's link, so the detail opens on the same days.
 */
import { useMemo, useState } from 'react';

import { joined } from '@/core/format/joined';
import { pick, run } from '@/core/format/names';
import { dayRange } from '@/core/format/when';
import { UnitsValue } from '@/ui/read/UnitsValue';

import { salesPaths } from '../../apiPaths';
import { SubLine } from '../../bi/SubLine';
import { useFieldPharmacies } from '../../kit/useFieldPharmacies';
import { SalesPage } from '../../SalesPage';
import { useVendaroSession } from '../../session/useVendaroSession';
import { type SalesBase, useSalesBase } from '../../useSalesBase';
import { useSalesData } from '../../useSalesRead';
import { DepotDetailSchema, DepotsListSchema } from '../data/depotSchemas';
import { rangeOf } from '../dayRanges';
import { depotDetailVM, depotsListVM, scopeName, scopeOf } from '../model/depotVMs';
import { DateButton } from '../parts/DateButton';

/** What a link asks for. It counts once, when the page opens. */
type Asked = Readonly<Record<'from' | 'to' | 'scope', string | null>>;

export function DepotsScreen(asked: Asked) {
  const base = useSalesBase();
  const { ctx, links, viewer, now } = base;
  const [{ brand_id }, choice] = useVendaroSession();
  // The initialiser runs on the first render only, so the range stays put when `now` moves on or
  // the link's values change.
  const [range, setRange] = useState(() => rangeOf(now, asked.from, asked.to));
  const [wanted, setWanted] = useState(asked.scope);
  // Worked out on each render from the wish and the viewer's right. The path and the labels must
  // use this value, not `wanted`, which may hold any text from a link.
  const scope = scopeOf(wanted, viewer.money);
  const read = useSalesData(salesPaths.depots({ brand_id, scope, ...range }), DepotsListSchema, { choice });
  const { data } = read;
  // Until there is data the list is whatever empty value `data` has, which differs from an answer
  // that yielded no items.
  const list = useMemo(
    () => data && depotsListVM(ctx, data, { scope, depot: (key, name) => links.depot(key, { scope, name, ...range }) }),
    [ctx, data, scope, links, range],
  );
  return (
    <SalesPage base={base} title={ctx.t('sales.depots_title')} read={read} items={list} notFound="card">
      <SubLine text={brandOf(base, brand_id)} />
      {viewer.money && (
        <UnitsValue
          mode={scope === 'team' ? 'units' : 'value'}
          units={scopeName(ctx, 'team')}
          value={scopeName(ctx, 'platform')}
          onChange={(side) => setWanted(side === 'units' ? 'team' : 'platform')}
        />
      )}
      <DateButton ctx={ctx} range={range} onApply={setRange} />
    </SalesPage>
  );
}

/**
 * There is no switch for the scope here: it comes from the link and is still checked against the
 * viewer's right. The title is the name from the answer, then the one from the link, then the bare
 * key, so the page has a heading while it loads.
 */
export function DepotScreen({ depotKey, title, ...asked }: Asked & { depotKey: string; title: string | null }) {
  const base = useSalesBase();
  const { ctx, viewer, now } = base;
  const [{ brand_id }, choice] = useVendaroSession();
  const { pharmacy } = useFieldPharmacies();
  const [range, setRange] = useState(() => rangeOf(now, asked.from, asked.to));
  const scope = scopeOf(asked.scope, viewer.money);
  // An empty key gives a null path rather than a request for a depot without a name.
  const read = useSalesData(
    depotKey ? salesPaths.depot(depotKey, { brand_id, scope, ...range }) : null,
    DepotDetailSchema,
    { choice },
  );
  const { data } = read;
  const list = useMemo(() => data && depotDetailVM(ctx, data, { scope, pharmacy }), [ctx, data, scope, pharmacy]);
  return (
    <SalesPage
      base={base}
      title={pick(data?.depot?.name, ctx.lang) || title || depotKey}
      read={read}
      items={list}
      notFound="card"
    >
      <SubLine text={joined(scopeName(ctx, scope), brandOf(base, brand_id), dayRange(ctx, range.from, range.to))} />
      <DateButton ctx={ctx} range={range} onApply={setRange} />
    </SalesPage>
  );
}

/**
 * No brand chosen, or an id that is not among the brands, leaves `run` without a name to show.
 */
const brandOf = ({ ctx, brands }: SalesBase, id: string | null) =>
  run(brands.find((brand) => brand.id === id)?.name, ctx.lang);
