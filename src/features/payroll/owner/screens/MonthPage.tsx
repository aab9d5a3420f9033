import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { type Failure, isWithdrawn } from '@/core/feature/failureOf';
import { useScreenRead } from '@/core/feature/useScreenRead';
import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { SummaryHero } from '@/ui/list/SummaryHero';
import { MessageCard } from '@/ui/looks/collect/MessageCard';
import { Note } from '@/ui/status/Note';
import { SkeletonCard } from '@/ui/status/SkeletonCard';

import { payrollPath } from '../../links';
import { parsePayroll, type PayrollPage } from '../data/payrollPage';
import { requestPage } from '../data/payrollRoad';
import { monthVM } from '../model/monthVM';
import { GroupCard } from '../parts/GroupCard';
import { PersonSheet } from '../parts/PersonSheet';
import { StatusChip } from '../parts/StatusChip';
import { useOwnerActions } from './useOwnerActions';

interface Props {
  ctx: ViewContext;
  month: string | null;
  onPage: (page: PayrollPage) => void;
}

function failureMessage({ t }: ViewContext, failure: Failure) {
  if (isWithdrawn(failure)) return { icon: 'wallet', title: t('payroll.owner.unavailable') } as const;
  const action = t('today.try_again');
  return failure.kind === 'offline'
    ? ({ icon: 'wifioff', title: t('payroll.owner.needs_internet'), action } as const)
    : ({ icon: 'alert', title: t('payroll.owner.couldnt_load'), action } as const);
}

/** One month. Another month is another page, so no answer or note of this one can reach it. */
export function MonthPage({ ctx, month, onPage }: Props) {
  const { t } = ctx;
  // without one the server picks the open month: the next one, as soon as this is approved
  const shown = useRef(month);
  const read = useScreenRead(
    useCallback(async () => {
      const page = parsePayroll(await requestPage('GET', payrollPath(shown.current)));
      shown.current ??= page?.month ?? null;
      return page;
    }, []),
  );
  const { data: page, failure } = read;
  const { busy, note, ...act } = useOwnerActions(ctx, read);
  const [person, setPerson] = useState<{ id: string; visible: boolean } | null>(null);
  const vm = useMemo(() => page && monthVM(ctx, page), [ctx, page]);
  useEffect(() => void (page && onPage(page)), [page, onPage]);

  const row = page?.groups.flatMap(({ rows }) => rows).find(({ employeeId }) => employeeId === person?.id);
  const hide = () => setPerson((open) => open && { ...open, visible: false });
  const refresh = () => void read.refresh();

  function show(id: string): void {
    act.clearNote();
    setPerson({ id, visible: true });
  }

  return (
    <>
      <View accessibilityLiveRegion="polite" style={note && styles.note}>
        {note && <Note tone={note.ok ? 'success' : 'danger'} text={note.text} />}
      </View>
      <DockScrollView contentContainerStyle={styles.body} refreshControl={<PullToRefresh />}>
        {!page && (failure ? <MessageCard {...failureMessage(ctx, failure)} onAction={refresh} /> : <SkeletonCard />)}
        {page && vm && (
          <>
            <SummaryHero tone="trust" {...vm.hero} />
            <StatusChip centred chip={vm.chip} />
            {vm.groups.map((group) => (
              <GroupCard
                key={group.id}
                vm={group}
                busy={busy}
                onPerson={show}
                onApprove={() => void act.approveGroup(page, group.id)}
              />
            ))}
            {vm.approve && (
              <PulseCta icon="seal" label={vm.approve} disabled={busy} onPress={() => void act.approveMonth(page)} />
            )}
            <GhostButton
              icon="down"
              label={t('payroll.owner.export')}
              disabled={busy}
              onPress={() => void act.exportMonth(page)}
            />
          </>
        )}
      </DockScrollView>
      {page && row && person && (
        <PersonSheet
          key={row.employeeId}
          ctx={ctx}
          row={row}
          visible={person.visible}
          busy={busy}
          problem={note && !note.ok ? note.text : null}
          onSave={(adjustment) =>
            void act.adjust(page, row.employeeId, adjustment).then((isSaved) => isSaved && hide())
          }
          onClose={() => {
            hide();
            act.leaveForm();
          }}
          onClosed={() => setPerson((open) => (open?.visible ? open : null))}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({ body: { gap: 12 }, note: { paddingHorizontal: 16, paddingVertical: 8 } });
