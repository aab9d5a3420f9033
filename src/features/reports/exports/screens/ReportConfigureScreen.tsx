/*
 * Opens the form for ordering a report, either blank for a kind or filled from an earlier job. The
 * screen settles the kind and turns away what may not be ordered; the form then holds the config,
 * which the fields and the two sheets change. On each render the view model is worked out anew
 * from that config, and ordering turns the same config into the request.
 */
import { Redirect } from 'expo-router';
import { useState } from 'react';
import { View } from 'react-native';

import { useHeld } from '@/core/feature/useHeld';
import { originHref } from '@/core/nav/originTab';
import { useIsOnline } from '@/core/sync/syncStore';
import { REPORTS_PATH } from '@/features/sales/links';
import { type SalesBase, useSalesBase } from '@/features/sales/useSalesBase';
import { StickyBar } from '@/ui/page/StickyBar';
import { TaskFrame } from '@/ui/page/TaskFrame';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import type { ReportJob } from '../data/recentJobs';
import { recentStore } from '../data/recentStore';
import { defaultConfig, reopenConfig } from '../data/reportConfig';
import { useCreateExport } from '../data/useCreateExport';
import { choose, configVM, type PickRow } from '../model/configVM';
import { offerFor, reportParams, reportSections } from '../model/offer';
import { pickPeriod } from '../model/period';
import { ConfigFields } from '../parts/ConfigFields';
import { PeriodSheet } from '../parts/PeriodSheet';
import { PickSheet } from '../parts/PickSheet';
import { WhyBanner } from '../parts/WhyBanner';
import { isReportKind, type ReportKind } from '../reportKinds';
import { hubKinds } from '../reportOffer';

/** `from` is an earlier job, whose choices the form begins with. */
export function ReportConfigureScreen({ kind, from }: { kind: string; from: string | null }) {
  const base = useHeld(useSalesBase());
  // Looked up once, so a later change in the store does not swap the job under a form that is
  // being filled in. A null `from` finds none.
  const [job] = useState(() => recentStore.get().find(({ exportId }) => exportId === from));
  // The kind of the earlier job wins over the one in the address.
  const wanted = job?.kind ?? kind;
  // an address opens nothing that the list of reports does not offer
  if (!isReportKind(wanted) || !hubKinds(base.served, base.viewer).includes(wanted)) {
    return <Redirect href={originHref(REPORTS_PATH)} />;
  }
  // The form sets up its config only when it mounts, so the key makes another kind start a new
  // form instead of keeping the old choices.
  return <ReportForm key={wanted} base={base} kind={wanted} job={job} />;
}

function ReportForm({ base, kind, job }: { base: SalesBase; kind: ReportKind; job?: ReportJob }) {
  const { ctx, nav, served, brands, now: nowMs } = base;
  const brandIds = brands.map(({ id }) => id);
  // The starting config is made on the first render only. Later changes to the clock, the brands
  // or what is served do not reset what the user has chosen.
  const [config, change] = useState(() => {
    const setting = { nowMs, brandIds, range: offerFor(kind, served).range };
    return job ? reopenConfig(job.config, setting) : defaultConfig(kind, setting);
  });
  const { busy, notice, waitS, create } = useCreateExport(nav);
  // One value for both sheets, so they cannot be open together: null is none, 'period' is the
  // periods, and a row is the list of that filter.
  const [sheet, setSheet] = useState<PickRow | 'period' | null>(null);
  const vm = configVM(ctx, config, { served, brands, online: useIsOnline(), waitS, busy });
  // Taking the sheet out of the tree matters, since each sheet starts open only when it mounts.
  const closed = () => setSheet(null);

  const order = () =>
    create({
      kind,
      config,
      request: { params: reportParams(config, served, brandIds), sections: reportSections(config, served) },
    });
  // While an order is under way the button is passed as busy and not as disabled, even if the view
  // model says disabled.
  return (
    <TaskFrame
      title={vm.title}
      onBack={nav.back}
      backLabel={ctx.t('common.back')}
      bar={
        <>
          <WhyBanner why={vm.why} />
          <StickyBar
            label={ctx.t('reports.create_excel')}
            note={ctx.t('reports.create_note')}
            disabled={vm.disabled && !busy}
            busy={busy}
            onPress={() => void order()}
            bottom={0}
          />
        </>
      }
    >
      <View style={{ gap: 22 }}>
        {notice && <ErrorBanner text={notice} />}
        <ConfigFields base={base} config={config} vm={vm} onChange={change} onSheet={setSheet} />
      </View>
      {sheet === 'period' && (
        <PeriodSheet
          ctx={ctx}
          config={config}
          onPick={(value) => change(pickPeriod(config, value, nowMs))}
          onClosed={closed}
        />
      )}
      {sheet && sheet !== 'period' && (
        <PickSheet
          base={base}
          config={config}
          row={sheet}
          onPick={(key, label) => change(choose(config, sheet.key, key, label))}
          onClosed={closed}
        />
      )}
    </TaskFrame>
  );
}
