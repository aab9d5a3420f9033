/*
 * Shows supplier stock at three depths: the list for a brand, one product, and one supplier. Each
 * screen builds a path, reads it through useSalesData with the matching schema, turns the reply
 * into items in a memo and hands both the read and the items to SalesPage. The list screen takes
 * its brand from the shared choice and keeps province and view in its own state; the other two get
 * brand and province as props.
 */
import { useMemo, useState } from 'react';

import { items, section } from '@/ui/read/cells/items';
import { UnitsValue } from '@/ui/read/UnitsValue';

import { salesPaths } from '../../apiPaths';
import { ChoiceSheet } from '../../kit/ChoiceSheet';
import { PillRow } from '../../kit/PillRow';
import type { StockViewName } from '../../links';
import { SalesPage } from '../../SalesPage';
import { useSalesBase } from '../../useSalesBase';
import { useSalesData } from '../../useSalesRead';
import {
  SupplierStockProductSchema,
  SupplierStockSchema,
  SupplierStockSupplierSchema,
  VendaroAlertsSchema,
} from '../data/stockSchemas';
import { provinceName, provinceOptions } from '../model/provinces';
import { supplierDrillVM, supplierProductVM, supplierStockVM } from '../model/stockVMs';
import { alertsEntry } from '../model/vendaroAlertsVM';
import { BrandChoice, stockBrandChoice, useStockBrand } from '../parts/BrandChoice';

export function SupplierStockScreen() {
  const base = useSalesBase();
  const { ctx, viewer, links } = base;
  const brand_id = useStockBrand(base)?.id;
  const [province, setProvince] = useState('');
  const [view, setView] = useState<StockViewName>('shortage');
  // The path carries brand, province and view, so changing one of them asks for a different reply.
  // Without a brand it is null rather than a path lacking its brand_id.
  const read = useSalesData(
    brand_id ? salesPaths.supplierStock({ brand_id, province, view }) : null,
    SupplierStockSchema,
    { choice: stockBrandChoice() },
  );
  // A second, optional read that feeds nothing but the entry to the alerts page; the list is built
  // without waiting for it.
  const { data: alerts } = useSalesData(brand_id ? salesPaths.vendaroAlerts({ brand_id }) : null, VendaroAlertsSchema, {
    optional: true,
    dim: false,
  });
  const { data } = read;
  // False while data is still absent, so the units switch below shows during loading and goes once
  // the state turns out to be 'never'.
  const isNever = data?.data_age.state === 'never';
  // Entry and gap hang on the same value, so no gap is left when there is no entry. In the 'never'
  // state the entry is dropped, though supplierStockVM still supplies its items.
  const list = useMemo(() => {
    const entry = isNever ? null : alertsEntry(ctx, alerts, links);
    return (
      data &&
      items(
        entry && section('entry', null, 'nav', [entry]),
        entry && ({ type: 'gap', key: 'entry:gap' } as const),
        supplierStockVM(ctx, data, { money: viewer.money, links }),
      )
    );
  }, [ctx, data, isNever, alerts, viewer, links]);
  const provinces = provinceOptions(ctx, province);
  // UnitsValue speaks of units and value; here units stands for shortage and value for overstock,
  // and the mapping has to agree in both directions.
  return (
    <SalesPage base={base} title={ctx.t('sales.supplier_stock')} read={read} items={list} notFound="card">
      <PillRow>
        <BrandChoice base={base} />
        <ChoiceSheet
          title={ctx.t('sales.dim_province')}
          label={provinceName(ctx, province) ?? ctx.t('sales.all_provinces')}
          options={provinces}
          onPick={setProvince}
        />
      </PillRow>
      {!isNever && (
        <UnitsValue
          mode={view === 'shortage' ? 'units' : 'value'}
          units={ctx.t('sales.shortage')}
          value={ctx.t('sales.overstock')}
          onChange={(side) => setView(side === 'units' ? 'shortage' : 'overstock')}
        />
      )}
    </SalesPage>
  );
}

interface Place {
  brandId: string;
  province: string | null;
}

export function SupplierProductScreen({ code, brandId, province }: Place & { code: string }) {
  const base = useSalesBase();
  const read = useSalesData(
    code && brandId ? salesPaths.supplierStockProduct(code, { brand_id: brandId, province }) : null,
    SupplierStockProductSchema,
  );
  const [{ data }, { ctx }] = [read, base];
  const vm = useMemo(() => data && supplierProductVM(ctx, data), [ctx, data]);
  // The title uses || and not ??, so that an empty one gives way to the general title too.
  return (
    <SalesPage
      base={base}
      title={vm?.title || ctx.t('sales.supplier_stock')}
      read={read}
      items={vm?.items}
      notFound="card"
    />
  );
}

export function SupplierDrillScreen({
  supplierKey,
  brandId,
  province,
  view,
}: Place & { supplierKey: string; view: StockViewName }) {
  const base = useSalesBase();
  // An empty supplierKey or brandId leaves the path null. The view goes into the request and again
  // into supplierDrillVM, so both must get the same value.
  const path =
    supplierKey && brandId
      ? salesPaths.supplierStockSupplier(supplierKey, { brand_id: brandId, province, view })
      : null;
  const read = useSalesData(path, SupplierStockSupplierSchema);
  const [{ data }, { ctx, viewer, links }] = [read, base];
  const vm = useMemo(
    () => data && supplierDrillVM(ctx, data, { view, money: viewer.money, links }),
    [ctx, data, view, viewer, links],
  );
  return (
    <SalesPage
      base={base}
      title={vm?.title || ctx.t('sales.supplier_stock')}
      read={read}
      items={vm?.items}
      notFound="card"
    />
  );
}
