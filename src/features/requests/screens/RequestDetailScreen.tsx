import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { askToDiscard } from '@/core/feature/askToDiscard';
import { useCtx } from '@/core/feature/useCtx';
import { useHaptic } from '@/core/feature/useHaptic';
import { useNav } from '@/core/feature/useNav';
import type { ViewContext } from '@/core/format/viewContext';
import { approvalRecordPath } from '@/features/documents/links';
import { PulseCta } from '@/ui/button/PulseCta';
import { filePath } from '@/ui/files/filePath';
import { cachedFileUrl } from '@/ui/files/fileUrls';
import { SummaryHero } from '@/ui/list/SummaryHero';
import { TitleBar } from '@/ui/page/TitleBar';
import { PhotoSourceSheet } from '@/ui/pick/PhotoSourceSheet';
import { ConfirmSheet } from '@/ui/sheet/ConfirmSheet';
import { HeroPill } from '@/ui/status/HeroPill';
import type { PillRecord } from '@/ui/status/Pill';
import { StateCard } from '@/ui/status/StateCard';
import { FLAT_PILL } from '@/ui/theme/tones';

import { discardLocal } from '../data/requestSender';
import { editPath, REQUESTS_PATH } from '../links';
import { ListFrame } from '../ListFrame';
import { detailHeroVM } from '../model/detailHeroVM';
import { detailVM } from '../model/detailVM';
import type { RequestDetailVM } from '../model/requestViews';
import { cancelRowsFor, withdrawHaptic } from '../model/withdrawal';
import { ActivityPhotos } from '../parts/ActivityPhotos';
import { RequestDetail } from '../parts/RequestDetail';
import type { OpenSnapshot } from '../requestsSource';
import { type ServicesView, useServices } from '../useServices';
import { useAddPhotos } from './useAddPhotos';
import { useCatchUp } from './useCatchUp';
import { useWithdraw } from './useWithdraw';

interface Props {
  /** Of the request, or of its row on the phone. */
  id: string;
}

/** One of the employee's requests. */
export function RequestDetailScreen({ id }: Props) {
  const view = useServices();
  const { snapshot } = view;
  return snapshot.gated ? null : <OpenRequest id={id} view={view} snapshot={snapshot} />;
}

/** Tells the hand what became of a withdrawal. */
function useWithdrawHaptic(inert: boolean, status: string | undefined): void {
  const play = useHaptic(inert);
  const seen = useRef(status);
  const onStatus = useEffectEvent((now: string | undefined) => {
    const haptic = withdrawHaptic(now);
    if (haptic && now !== seen.current) play(haptic);
  });
  useEffect(() => {
    onStatus(status);
    seen.current = status;
  }, [status]);
}

/** A request on the phone goes when it is taken back, or corrected on the page above: then there is nothing to show. */
function useLeaveWhenGone(vm: RequestDetailVM | null, leave: () => void): boolean {
  const [wasLocal, setWasLocal] = useState(false);
  if (vm && wasLocal !== (vm.kind === 'local')) setWasLocal(vm.kind === 'local');
  const isGone = !vm && wasLocal;
  const onGone = useEffectEvent(leave);
  useEffect(() => {
    if (isGone) onGone();
  }, [isGone]);
  return isGone;
}

function OpenRequest({ id, view, snapshot }: Props & { view: ServicesView; snapshot: OpenSnapshot }) {
  const { supports, outbox, inert } = view;
  const ctx = useCtx(view.now);
  const nav = useNav(inert, REQUESTS_PATH);
  const withdrawal = useWithdraw(outbox, inert);
  const vm = detailVM(ctx, id, snapshot, supports);
  const photos = useAddPhotos(vm?.id ?? id, view);
  const [cancel] = vm?.kind === 'server' ? cancelRowsFor(snapshot.local, vm.type, vm.id) : [];
  useWithdrawHaptic(inert, cancel?.status);
  useCatchUp(view, snapshot);

  async function discard(rowId: string): Promise<void> {
    if (!inert && (await askToDiscard(ctx.t, rowId))) discardLocal(outbox, rowId);
  }
  if (useLeaveWhenGone(vm, nav.back)) return null;
  return (
    <>
      <ListFrame ctx={ctx} view={view}>
        <TitleBar title={ctx.t('services.request_details')} onBack={nav.back} backLabel={ctx.t('common.back')} />
        <View style={styles.body}>
          {vm ? (
            <RequestDetail
              vm={vm}
              hero={<DetailHero ctx={ctx} vm={vm} snapshot={snapshot} />}
              photos={
                vm.photos && (
                  <ActivityPhotos
                    vm={vm.photos}
                    load={cachedFileUrl}
                    busy={photos.busy}
                    problem={photos.problem && ctx.t(photos.problem)}
                    onAdd={() => photos.ask(vm.photos?.add?.max ?? 0)}
                    onDiscardFailed={(rowId) => void discard(rowId)}
                  />
                )
              }
              withdrawFailure={withdrawal.failed ? ctx.t('services.withdraw_failed') : null}
              onWithdraw={() => withdrawal.ask(vm)}
              onEdit={() => vm.edit && nav.open(editPath(vm.edit.rowId))}
              onDiscard={() => vm.discard && void discard(vm.discard.rowId)}
              onViewSignedCopy={(fileId, title) => nav.open(filePath(fileId, title))}
              onOpenRecord={(kind) => nav.open(approvalRecordPath(kind, vm.id))}
            />
          ) : (
            <RequestGone ctx={ctx} onBack={() => nav.replace(REQUESTS_PATH)} />
          )}
        </View>
      </ListFrame>
      {withdrawal.sheet && (
        <ConfirmSheet
          {...withdrawal.sheet}
          icon="undo"
          visible={withdrawal.visible}
          onConfirm={withdrawal.confirm}
          onClose={withdrawal.close}
          onClosed={withdrawal.closed}
        />
      )}
      <PhotoSourceSheet ctx={ctx} visible={photos.visible} onClose={photos.close} onPicked={photos.pick} />
    </>
  );
}

function DetailHero({ ctx, vm, snapshot }: { ctx: ViewContext; vm: RequestDetailVM; snapshot: OpenSnapshot }) {
  const { pill, ...hero } = useMemo(() => detailHeroVM(ctx, vm, snapshot), [ctx, vm, snapshot]);
  return (
    <SummaryHero {...hero}>
      <View style={styles.pills}>
        {[pill, vm.flag].map((each) => each && <HeroPill key={each.label} label={each.label} ink={inkOf(each)} />)}
      </View>
    </SummaryHero>
  );
}

const inkOf = ({ tone }: PillRecord) => FLAT_PILL[tone].ink;

function RequestGone({ ctx, onBack }: { ctx: ViewContext; onBack: () => void }) {
  return (
    <StateCard icon="doc" title={ctx.t('reviewFix.request_unavailable')}>
      <PulseCta label={ctx.t('services.my_requests')} onPress={onBack} />
    </StateCard>
  );
}

const styles = StyleSheet.create({
  body: { marginTop: 12 },
  pills: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8 },
});
