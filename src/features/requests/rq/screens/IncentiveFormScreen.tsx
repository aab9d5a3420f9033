import { useState } from 'react';
import { View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import type { ViewContext } from '@/core/format/viewContext';
import { cryptoUuid } from '@/core/storage/randomValues';
import { CardRow } from '@/ui/collect/CardRow';
import { iqd } from '@/ui/collect/collectText';
import { KV } from '@/ui/collect/KV';
import { Loading } from '@/ui/collect/Loading';
import { GhostButton } from '@/ui/pulse/GhostButton';
import { FieldLabel } from '@/ui/shared/FieldLabel';

import { rqIncentivePath } from '../../rqPaths';
import { pctLabel, quarterName, rt } from '../formats';
import { defaultYear, incCreateBody, quartersOf } from '../incentive';
import type { IncCheck, IncOptions } from '../incRecords';
import { ChipRow } from '../parts/ChipRow';
import { FormEnd } from '../parts/FormEnd';
import { RqPage, type RqScroll } from '../parts/RqPage';
import { useSubmit } from '../parts/useSubmit';
import { rqPath, useIncCheck, useIncOptions } from '../reads';
import { errorKeyOf } from '../rqError';

/** Asks the owner for a team's incentive. */
export function IncentiveFormScreen({ scroll }: { scroll?: RqScroll }) {
  return (
    <RqPage scroll={scroll} title="incentive_title" query={useIncOptions()}>
      {(options, ctx) => <Form ctx={ctx} options={options} />}
    </RqPage>
  );
}

/** Why the quarter cannot be paid. */
function problemOf({ finished, existing, achieved, team_size: team }: IncCheck): string | null {
  if (!finished) return 'need_finished';
  // one that was refused or withdrawn may be asked for again
  if (existing?.status === 'pending' || existing?.status === 'approved') return 'err_already_requested';
  if (!achieved) return 'err_not_achieved';
  return team > 0 ? null : 'err_team_empty';
}

function Form({ ctx, options: { brands, quarters } }: { ctx: ViewContext; options: IncOptions }) {
  const t = rt(ctx);
  const nav = useNav();
  const [clientRef] = useState(cryptoUuid);
  const [brandId, setBrandId] = useState((brands.length === 1 && brands[0]?.id) || '');
  const [year, setYear] = useState(defaultYear(quarters) ?? 0);
  const [quarter, setQuarter] = useState(quartersOf(quarters, year).findLast(({ finished }) => finished)?.quarter ?? 0);
  const [note, setNote] = useState('');
  const { submit, busy, errorKey } = useSubmit();
  const { data: check, isLoading, error } = useIncCheck(brandId, year, quarter);
  const problem = check && problemOf(check);
  const years = [...new Set(quarters.map((each) => each.year))].toSorted((a, b) => b - a);

  const send = () =>
    void submit(rqPath('inc'), incCreateBody(clientRef, brandId, year, quarter, note), {
      onSent: (id) => nav.replace(rqIncentivePath(id)),
    });

  return (
    <>
      <View>
        <FieldLabel label={t('brand')} />
        <ChipRow
          a11yLabel={t('brand')}
          chips={brands.map(({ id, name }) => ({ value: id, label: name, selected: id === brandId }))}
          onSelect={setBrandId}
        />
      </View>
      <View>
        <FieldLabel label={t('year')} />
        <ChipRow
          a11yLabel={t('year')}
          chips={years.map((each) => ({ value: each, label: String(each), selected: each === year }))}
          onSelect={(next) => {
            setYear(next);
            setQuarter(0);
          }}
        />
      </View>
      <View>
        <FieldLabel label={t('quarter')} />
        <ChipRow
          a11yLabel={t('quarter')}
          chips={quartersOf(quarters, year).map((each) => ({
            value: each.quarter,
            label: quarterName(t, each.quarter),
            selected: each.quarter === quarter,
            dim: !each.finished,
          }))}
          onSelect={setQuarter}
        />
      </View>
      {isLoading && <Loading />}
      {check ? (
        <CardRow>
          <KV k={t('inc_sales')} v={iqd(ctx, check.sales)} />
          <KV k={t('inc_target')} v={iqd(ctx, check.target)} />
          <KV k={t('inc_achieved')} v={pctLabel(check.pct, 0)} strong />
          <KV k={t('inc_team')} v={String(check.team_size)} />
        </CardRow>
      ) : null}
      {check?.existing ? (
        <GhostButton
          label={t('inc_open_existing')}
          onPress={() => nav.open(rqIncentivePath(check.existing?.id ?? ''))}
        />
      ) : null}
      <FormEnd
        ctx={ctx}
        note={note}
        onNote={setNote}
        problems={problem ? [problem] : []}
        errorKey={errorKey ?? (error && !check ? errorKeyOf(error) : null)}
        busy={busy}
        disabled={!check || problem !== null}
        onSend={send}
      />
    </>
  );
}
