import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { baghdadDay } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { LinkButton } from '@/ui/button/LinkButton';
import { Press } from '@/ui/button/Press';
import { AgingBar } from '@/ui/looks/collect/AgingBar';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { BUCKET_COLOR } from '@/ui/looks/collect/collectColors';
import { fmt, iqd } from '@/ui/looks/collect/collectText';
import { KV } from '@/ui/looks/collect/KV';
import { SectionHead } from '@/ui/looks/collect/SectionHead';
import { generateAndShareXlsx } from '@/ui/paper/xlsx';
import { joinA11y } from '@/ui/text/joinA11y';

import { debtsSheet } from '../accountSheets';
import { cleanFilters, type DebtFilters } from '../data/accountList';
import { type DebtsData, useCollectDebts } from '../data/accountReads';
import { AmountRow } from '../kit/AmountRow';
import { Err, Meta } from '../kit/captions';
import { Grow, Wrap } from '../kit/layout';
import { Page } from '../kit/Page';
import { Paged } from '../kit/Paged';
import { useCollect } from '../kit/useCollect';
import { useExport } from '../kit/useExport';
import { useSheet } from '../kit/useSheet';
import { collectAccountPath } from '../links';
import { splitSalesman } from '../papers/ledgerPage';
import { workbookOutcome } from '../papers/statementPapers';
import { FilterSheet } from './FilterSheet';

const BANDS = [
  { key: 'collect.aging_0_60', age_min: 0, age_max: 60 },
  { key: 'collect.aging_60_120', age_min: 60, age_max: 120 },
  { key: 'collect.aging_120_180', age_min: 120, age_max: 180 },
  { key: 'collect.aging_180', age_min: 180, age_max: null },
] as const;

const withRepNames = (data: DebtsData): DebtsData => ({
  ...data,
  accounts: data.accounts.map((row) =>
    Object.assign({}, row, { salesman: row.salesman && splitSalesman(row.salesman).name }),
  ),
});

function exportXlsx(data: DebtsData, { t, lang, now }: ViewContext) {
  const title = t('collect.debts_title');
  const labels = {
    title,
    customer: t('collect.debts_customers'),
    province: t('collect.debts_province'),
    salesman: t('collect.debts_salesman'),
    amount: t('collect.inv_amount'),
    count: t('collect.col_count'),
    oldest: t('collect.col_oldest'),
    total: t('collect.pdf_total'),
  };
  const { fileName, ...sheet } = debtsSheet(data, labels, baghdadDay(now));
  return workbookOutcome(
    generateAndShareXlsx(fileName, [{ ...sheet, name: title, rtl: lang === 'ar', boldLastRow: true }]),
  );
}

export function CollectDebtsScreen() {
  const { t } = useCollect();
  const [filters, setFilters] = useState<DebtFilters>({});
  const query = useCollectDebts(filters);
  const sheet = useSheet<Pick<DebtsData, 'options'>>();
  const apply = (next: DebtFilters) => setFilters(cleanFilters(next));
  const clear = Object.keys(filters).length > 0 && (
    <LinkButton small label={t('collect.debts_clear')} onPress={() => apply({})} />
  );
  return (
    <>
      <Page title={t('collect.debts_title')} back="/services" query={query} tabs={clear}>
        {(data) => <Debts data={data} filters={filters} setFilters={apply} onFilter={() => sheet.open(data)} />}
      </Page>
      {sheet.which && (
        <FilterSheet key={sheet.key} {...sheet.props} filters={filters} options={sheet.which.options} onApply={apply} />
      )}
    </>
  );
}

function Debts({
  data,
  filters,
  setFilters,
  onFilter,
}: {
  data: DebtsData;
  filters: DebtFilters;
  setFilters: (filters: DebtFilters) => void;
  onFilter: () => void;
}) {
  const { ctx, t } = useCollect();
  const { busy, error, start } = useExport();
  const named = useMemo(() => withRepNames(data), [data]);
  return (
    <>
      <CardRow>
        <Meta text={t('collect.debts_total', { n: data.accounts.length })} />
        <SectionHead title={iqd(ctx, data.total_iqd)} />
        <AgingBar row={data} />
        {BANDS.map(({ key, ...ages }, at) => (
          <Press
            key={key}
            accessibilityLabel={joinA11y(t(key), fmt(data.aging[at] ?? 0))}
            dim={0.6}
            onPress={() => setFilters({ ...filters, ...ages })}
            style={styles.band}
          >
            <View style={[styles.dot, { backgroundColor: BUCKET_COLOR[at + 1] }]} />
            <Grow>
              <KV k={t(key)} v={fmt(data.aging[at] ?? 0)} />
            </Grow>
          </Press>
        ))}
      </CardRow>
      <Wrap>
        <GhostButton icon="sliders" label={t('collect.debts_filter')} onPress={onFilter} />
        <GhostButton
          icon="doc"
          label={t('collect.excel_button')}
          disabled={busy}
          onPress={() => start(() => exportXlsx(named, ctx))}
        />
      </Wrap>
      <Err of={error} />
      {data.accounts.length === 0 && <Meta text={t('collect.accounts_empty')} />}
      <Paged items={named.accounts}>
        {({ cust_acc, name, province, salesman, count, oldest_days, open_iqd }) => (
          <AmountRow
            key={cust_acc}
            title={name}
            meta={
              joined(
                t('collect.acc_invoices', { count }),
                t('collect.oldest_days', { days: oldest_days }),
                province && isolate(province),
                salesman && isolate(salesman),
              ) ?? ''
            }
            amount={open_iqd}
            path={collectAccountPath(cust_acc)}
          />
        )}
      </Paged>
    </>
  );
}

const styles = StyleSheet.create({
  band: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 32 },
  dot: { width: 10, height: 10, borderRadius: 5 },
});
