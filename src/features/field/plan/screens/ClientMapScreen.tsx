import { useMemo, useRef, useState } from 'react';
import { View } from 'react-native';

import { appendNew } from '@/core/feature/appendNew';
import { lookUp } from '@/core/feature/lookUp';
import { numberOf } from '@/core/feature/parse';
import { useNav } from '@/core/feature/useNav';
import { useLanguage, useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';
import { GlassIconBtn } from '@/ui/looks/glass/GlassIconBtn';

import { pointOf } from '../../base/distance';
import { lastSpot } from '../../clientbook/listPosition';
import { clientDisplayName } from '../../kit/clientWords';
import { CrmPage } from '../../kit/CrmPage';
import { showCrmToast } from '../../kit/CrmToast';
import { DayList } from '../../kit/DayList';
import { TONES } from '../../kit/ink';
import { look } from '../../kit/look';
import { Notice } from '../../kit/Notice';
import { QueryNotice } from '../../kit/QueryNotice';
import { Sheet } from '../../kit/Sheet';
import { TabBar } from '../../kit/TabBar';
import { useRouteParams } from '../../kit/useRouteParams';
import { clientPath } from '../../links';
import { addPlannedVisitsLocal } from '../../workday/plannedVisits';
import { CompactClientRow } from '../CompactClientRow';
import { changePlan } from '../data/changePlan';
import { bboxOf, placed, useMapArea, useMapClients } from '../data/mapClients';
import { planClientOf } from '../data/ownPlan';
import { useClientUrgency } from '../data/suggestions';
import { useOwnPosition } from '../data/useOwnPosition';
import { REASON_TAGS } from '../model/planRows';
import { LiveLeafletMap, type LiveMap } from '../parts/LiveLeafletMap';
import { useTodaysPlan } from '../useTodaysPlan';

const BAGHDAD = { lat: 33.3152, lng: 44.3661 };
const [CITY, STREET] = [0.04, 0.005];

/** An empty text is no place, and not 0. */
const degreesOf = (text: string): number | null => (text.trim() ? numberOf(Number(text)) : null);

export function ClientMapScreen() {
  const t = useT();
  const nav = useNav();
  const param = useRouteParams();
  const lang = useLanguage();
  const focus = pointOf({ lat: degreesOf(param('lat')), lng: degreesOf(param('lng')) });
  const map = useRef<LiveMap>(null);
  const [isMine, setMine] = useState(param('focus') === '');
  const [chosenId, setChosenId] = useState<string | null>(param('focus'));
  const [bbox, setBbox] = useState('');
  const [isPlanning, setPlanning] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  const { user, goToMe } = useOwnPosition((point) => map.current?.animateTo(point, STREET));
  const rows = useMapClients();
  useTodaysPlan();
  const area = useMapArea(isMine ? '' : bbox).data;
  const urgency = useClientUrgency().data;

  const clients = useMemo(() => {
    const known = placed(rows.data ?? []);
    return isMine ? known.filter(({ mine }) => mine) : appendNew(known, area ?? [], ({ id }) => id);
  }, [rows.data, area, isMine]);
  const pins = useMemo(
    () =>
      clients.map(({ id, lat, lng, mine, ...names }) => {
        const tone = lookUp(REASON_TAGS, lookUp(urgency ?? {}, id))?.[0] ?? (mine ? 'blue' : 'gray');
        return {
          id,
          lat,
          lng,
          title: clientDisplayName(names, lang),
          color: TONES[tone].fg,
          selected: id === chosenId,
        };
      }),
    [clients, urgency, chosenId, lang],
  );
  const chosen = clients.find(({ id }) => id === chosenId);
  const reason = lookUp(REASON_TAGS, lookUp(urgency ?? {}, chosenId));
  const unplaced = rows.data?.filter((row) => row.mine && !pointOf(row)).length ?? 0;

  function planOn(date: string): void {
    setPlanning(false);
    const added =
      chosen &&
      changePlan(() => addPlannedVisitsLocal([{ client: planClientOf(chosen.id, chosen), date, source: 'manual' }]));
    if (typeof added === 'number') showCrmToast(t(added > 0 ? 'map.planned' : 'plan.dayTaken'));
  }
  const footer = chosen && (
    <>
      <CompactClientRow
        client={chosen}
        tag={reason ? { tone: reason[0], label: t(reason[1]) } : undefined}
        onPress={() => nav.open(clientPath(chosen.id))}
      />
      <GlassCta icon="calendar-outline" label={t('map.plan')} onPress={() => setPlanning(true)} />
    </>
  );
  return (
    <CrmPage
      title={t('map.title')}
      sub={unplaced > 0 ? t('map.unplaced', { n: unplaced }) : null}
      footer={footer}
      end={<GlassIconBtn icon="locate-outline" label={t('map.goToMe')} onPress={goToMe} />}
    >
      <View style={[look.stack, { paddingHorizontal: 16, paddingBottom: 10 }]}>
        <TabBar
          tabs={[
            ['mine', t('call.filter_mine')],
            ['all', t('common.all')],
          ]}
          value={isMine ? 'mine' : 'all'}
          onChange={(key) => setMine(key === 'mine')}
        />
        {rows.isError && <QueryNotice query={rows} />}
        {hasFailed && <Notice warn text={t('map.failed')} onRetry={() => setFailed(false)} />}
      </View>
      <View style={look.grow}>
        {!hasFailed && (
          <LiveLeafletMap
            ref={map}
            initialRegion={{ ...(focus ?? lastSpot.get() ?? BAGHDAD), delta: focus ? STREET : CITY }}
            pins={pins}
            user={user}
            onRegion={(region) => setBbox(bboxOf(region))}
            onSelect={setChosenId}
            onError={() => setFailed(true)}
          />
        )}
      </View>
      <Sheet visible={isPlanning} onClose={() => setPlanning(false)} title={t('map.plan')}>
        <DayList onPick={planOn} />
      </Sheet>
    </CrmPage>
  );
}
