import { useState } from 'react';
import { View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { useSend } from '@/core/feature/useSend';
import { dateRange, weekdayName, weekdayOf } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { useT } from '@/core/lang/useT';
import { haptics } from '@/platform/haptics/haptics';
import { GlassCta } from '@/ui/looks/glass/GlassCta';
import { MonthStepper } from '@/ui/looks/glass/MonthStepper';

import { localDateStr } from '../../base/localDays';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { Eyebrow } from '../../kit/Eyebrow';
import { failureText, tell } from '../../kit/failureText';
import { FilterChip } from '../../kit/FilterChip';
import { look } from '../../kit/look';
import { Notice, Waiting } from '../../kit/Notice';
import { TabBar } from '../../kit/TabBar';
import { clientPath } from '../../links';
import { CompactClientRow } from '../CompactClientRow';
import { type PlannedVisit, readLocalPlan } from '../data/ownPlan';
import { fetchSuggestedPlan, type PlanSuggestion } from '../data/suggestions';
import { usePlannedVisits } from '../data/usePlannedVisits';
import { addDaysStr, type PlanSpan, rangeAround, suggestionRange } from '../model/planDays';
import { displayStatus, STATUS_TAGS, unplanned } from '../model/planRows';
import { ClientPickerModal } from '../parts/ClientPickerModal';
import { DayGrid } from '../parts/DayGrid';
import { RowSheet } from '../parts/RowSheet';
import { SuggestionSheet } from '../parts/SuggestionSheet';

export function PlanBuilderScreen() {
  const t = useT();
  const nav = useNav();
  const send = useSend();
  const today = localDateStr(new Date(useNow()));
  const [day, setDay] = useState(today);
  const [span, setSpan] = useState<PlanSpan>('week');
  const [isPicking, setPicking] = useState(false);
  const [opened, setOpened] = useState<PlannedVisit | null>(null);
  const [suggestions, setSuggestions] = useState<readonly PlanSuggestion[] | null>(null);
  const range = rangeAround(day, span);
  const { rows, server } = usePlannedVisits(range.from, range.to);
  const ofDay = rows.filter(({ planned_date }) => planned_date === day);

  async function suggest(): Promise<void> {
    haptics.play('selection');
    const { from, to } = suggestionRange(range, today);
    const found = await send.run(() =>
      fetchSuggestedPlan(from, to).catch((error: unknown) => tell(t('plan.suggestFailed'), failureText(t, error))),
    );
    if (found) setSuggestions(unplanned(found, readLocalPlan(from, to)));
  }
  const footer = (
    <View style={look.line}>
      <GlassCta
        style={look.grow}
        label={t('plan.addClients')}
        disabled={day < today}
        onPress={() => setPicking(true)}
      />
      <GlassCta dark style={look.grow} label={t('plan.suggest')} disabled={send.busy} onPress={() => void suggest()} />
    </View>
  );
  return (
    <CrmPage
      title={t('plan.title')}
      footer={footer}
      end={day !== today && <FilterChip role="button" label={t('plan.today')} onPress={() => setDay(today)} />}
    >
      <CrmScroll refresh>
        <TabBar
          tabs={[
            ['week', t('plan.week')],
            ['month', t('plan.month')],
          ]}
          value={span}
          onChange={setSpan}
        />
        <MonthStepper
          label={dateRange(t, range.from, range.to)}
          prevLabel={t('plan.earlier')}
          nextLabel={t('plan.later')}
          onPrev={() => setDay(rangeAround(addDaysStr(range.from, -1), span).from)}
          onNext={() => setDay(addDaysStr(range.to, 1))}
        />
        <DayGrid {...range} today={today} value={day} rows={rows} onPick={setDay} />
        {server.isError && <Notice warn text={t('plan.phoneOnly')} onRetry={() => void server.refetch()} />}
        <Eyebrow>{joined(weekdayName(t, weekdayOf(day)), dateRange(t, day))}</Eyebrow>
        {ofDay.length === 0 &&
          !server.isError &&
          (server.isLoading ? <Waiting /> : <Notice text={t('plan.emptyDay')} />)}
        {ofDay.map((row) => {
          const status = displayStatus(row, today);
          const [tone, key] = STATUS_TAGS[status];
          const onPress = () =>
            status === 'done' || status === 'moved' ? nav.open(clientPath(row.client_id)) : setOpened(row);
          return (
            <CompactClientRow
              key={row.id}
              client={row.client}
              sub={row.pending_sync ? t('common.waiting_to_send') : null}
              tag={{ tone, label: t(key) }}
              onPress={onPress}
            />
          );
        })}
      </CrmScroll>
      <ClientPickerModal
        day={day}
        visible={isPicking}
        onClose={() => setPicking(false)}
        planned={ofDay.flatMap((row) => (row.status === 'moved' ? [] : row.client_id))}
      />
      <SuggestionSheet suggestions={suggestions} onChange={setSuggestions} />
      <RowSheet row={opened} onClose={() => setOpened(null)} />
    </CrmPage>
  );
}
