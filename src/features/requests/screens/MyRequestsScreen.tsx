import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { PrimaryAction } from '@/ui/button/PrimaryAction';
import { Segmented } from '@/ui/form/Segmented';
import { SummaryHero } from '@/ui/list/SummaryHero';
import { TitleBar } from '@/ui/page/TitleBar';
import { OfflineEmpty } from '@/ui/status/OfflineEmpty';

import { leaveFormPath, SERVICES_LINKS } from '../links';
import { emptyActionsVM, myRequestsVM, requestsHeroVM, type SegmentKey } from '../model/myRequestsVM';
import { addedRows, requestCells } from '../model/requestCells';
import { EmptyRequests } from '../parts/EmptyRequests';
import { VirtualListFrame } from '../parts/VirtualListFrame';
import { newRequestGroups } from '../requestPicker';
import { PinContext, type RequestPins } from '../requestPins';
import { supportsType } from '../requestsBootstrap';
import type { OpenSnapshot } from '../requestsSource';
import { rqBlocks } from '../rqRows';
import { EMPTY_RQ } from '../to-owner/summary';
import { useRqMe } from '../useRqMe';
import { type ServicesView, useServices } from '../useServices';
import { useCatchUp } from './useCatchUp';

/** All that the employee has asked for. */
export function MyRequestsScreen({ pins }: { pins: RequestPins }) {
  const view = useServices();
  const { snapshot } = view;
  return snapshot.gated ? null : <OpenRequests view={view} snapshot={snapshot} pins={pins} />;
}

function OpenRequests({ view, snapshot, pins }: { view: ServicesView; snapshot: OpenSnapshot; pins: RequestPins }) {
  const ctx = useCtx(view.now);
  const { open, back } = useNav(view.inert);
  const [segment, setSegment] = useState<SegmentKey>('all');
  const { data, requests, local } = snapshot;
  const vm = useMemo(() => myRequestsVM(ctx, { requests, local, segment }), [ctx, requests, local, segment]);
  useCatchUp(view, snapshot);
  const summary = useRqMe(!view.inert);
  const { pinned, over } = pins;
  const cells = useMemo(() => {
    if (!data) return [];
    // the owner's kinds are neither leave nor claims; what can be decided or asked for is only in the first segment
    if (segment !== 'all') {
      const blocks = rqBlocks(ctx, segment === 'other' ? summary : EMPTY_RQ);
      return requestCells(ctx, vm, { ...blocks, decision: [] }, []);
    }
    const offers = newRequestGroups(ctx, {
      rq: summary,
      roleCode: data.employee.role_code ?? '',
      servedCapabilities: data.served_capabilities,
      supports: (type) => supportsType(data, type),
      pinned,
    });
    return requestCells(ctx, vm, rqBlocks(ctx, summary), offers);
  }, [ctx, vm, data, summary, segment, pinned]);
  const { requestLeave, claim } = emptyActionsVM(ctx, view.supports);
  // the figures count every request, whatever the list is narrowed to
  const { hero, segments } = useMemo(() => {
    const all = segment === 'all' ? vm : myRequestsVM(ctx, { requests, local, segment: 'all' });
    const added = addedRows(all, rqBlocks(ctx, summary));
    return {
      hero: requestsHeroVM(ctx, all, added),
      segments: vm.segments.map((each) =>
        each.value === 'all' || each.value === 'other'
          ? { ...each, count: (each.count ?? 0) + added.progress + added.finished }
          : each,
      ),
    };
  }, [ctx, vm, requests, local, segment, summary]);

  const header = (
    <>
      <TitleBar title={ctx.t('services.my_requests')} onBack={back} backLabel={ctx.t('common.back')} />
      {!data && <OfflineEmpty ctx={ctx} busy={view.refreshing} onRetry={view.refresh} />}
      {data && vm.empty && summary.mine.length === 0 && (
        <EmptyRequests
          {...vm.empty}
          primary={requestLeave}
          secondary={claim}
          onPrimary={() => open(leaveFormPath())}
          onSecondary={() => open(SERVICES_LINKS.claim)}
        />
      )}
      {data && hero && (
        <View style={styles.top}>
          <SummaryHero tone="trust" label={hero.label} big={String(hero.count)} unit={hero.unit} minis={hero.minis} />
          {requestLeave && <PrimaryAction icon="plus" label={requestLeave} onPress={() => open(leaveFormPath())} />}
          <Segmented segments={segments} onSelect={setSegment} />
        </View>
      )}
    </>
  );
  return (
    <PinContext value={pins}>
      <View style={styles.page}>
        <VirtualListFrame ctx={ctx} view={view} header={header} cells={cells} onOpen={open} />
        {over}
      </View>
    </PinContext>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 }, top: { gap: 16, marginTop: 12 } });
