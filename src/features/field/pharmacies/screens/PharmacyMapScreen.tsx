import { useMemo, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';

import { DockScrollView } from '@/ui/dock/DockScrollView';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { Freshness } from '@/ui/read/Freshness';
import { Loading } from '@/ui/read/Loading';
import { SectionError } from '@/ui/read/SectionError';
import { OfflineEmpty } from '@/ui/status/OfflineEmpty';

import { FieldPage } from '../../reading/FieldPage';
import { isManager } from '../../reading/fieldViewer';
import { useBase } from '../../reading/useBase';
import { useDailyRead } from '../../reading/useDailyRead';
import { parsePharmacyDetail, pharmacyDetailPath, rowsOfDetail } from '../data/pharmacyDetail';
import { parsePharmacyPoints, pointsPath } from '../data/pharmacyPoints';
import { mapSnapshot } from '../model/mapSnapshot';
import { type PinState, pinsOf } from '../model/pins';
import { Legend } from '../parts/Legend';
import { PinMap } from '../parts/PinMap';
import { SnapshotCard } from '../parts/SnapshotCard';
import { usePharmacyTarget } from './handlers';

/** Of the screen's height. With a pin's card below it the map makes room. */
const MAP_SHARE = { alone: 0.5, withCard: 0.26 } as const;

/** The pharmacies by place, coloured by how they order. */
export function PharmacyMapScreen({ mine }: { mine: boolean }) {
  const base = useBase();
  const { ctx, nav, served, viewer } = base;
  const screen = useWindowDimensions().height;
  const [state, setState] = useState<PinState | null>(null);
  const [selected, setSelected] = useState<string | null>(null);
  const [hasFailed, setFailed] = useState(false);
  const read = useDailyRead(
    served.pharmacies ? pointsPath(mine ? viewer.employeeId : null) : null,
    parsePharmacyPoints,
  );
  const { data, status, refreshing, refresh } = read;
  const { lang } = ctx;
  const pins = useMemo(() => pinsOf(data ?? [], { lang, state, selected }), [data, lang, state, selected]);

  // the pin tells little: numbers and people are the page's, which is then there when it is opened
  const point = data?.find(({ pharmacy_id }) => pharmacy_id === selected) ?? null;
  const page = useDailyRead(point && pharmacyDetailPath(point.pharmacy_id, null), parsePharmacyDetail).data;
  const vm = point && mapSnapshot(ctx, point, page ? rowsOfDetail(point.pharmacy_id, page) : [], isManager(viewer));
  const target = usePharmacyTarget(base)(point?.pharmacy_id ?? '', null);

  const map = hasFailed ? (
    <SectionError
      title={ctx.t('field.rt_map_failed_title')}
      retry={ctx.t('today.retry')}
      onRetry={() => setFailed(false)}
    />
  ) : (
    <PinMap
      pins={pins}
      height={Math.round(screen * MAP_SHARE[point ? 'withCard' : 'alone'])}
      onSelect={setSelected}
      onError={() => setFailed(true)}
    />
  );
  return (
    <FieldPage base={base} needs="pharmacies" reads={[read]} title={ctx.t('field.pharmacy_map')}>
      <DockScrollView refreshControl={<PullToRefresh />}>
        <Freshness ctx={ctx} read={read} />
        {data ? (
          <View style={{ gap: 12 }}>
            <Legend ctx={ctx} chosen={state} onPick={setState} />
            {map}
            {vm && (
              <SnapshotCard
                vm={vm}
                openLabel={ctx.t('field.open_pharmacy')}
                onOpen={target ? () => nav.open(target) : null}
              />
            )}
          </View>
        ) : status === 'loading' ? (
          <Loading />
        ) : (
          <OfflineEmpty ctx={ctx} onRetry={refresh} busy={refreshing} />
        )}
      </DockScrollView>
    </FieldPage>
  );
}
