import { PulseCta } from '@/ui/button/PulseCta';
import { EmptyState } from '@/ui/read/EmptyState';

import { blocked } from '../../kit/blocked';
import { ReadListPage } from '../../kit/ReadPage';
import { Slice } from '../../kit/Slice';
import { legacyEventPath } from '../../links';
import { legacyVM } from '../model/legacyVM';
import { LegacyRow } from '../parts/LegacyRow';
import { useLegacy, useLegacyRead } from './useLegacy';

export function LegacyListScreen() {
  const base = useLegacy();
  const { ctx, nav } = base;
  const { read, events } = useLegacyRead(base);
  const rows = events?.map((event) => legacyVM(ctx, event)) ?? [];
  return (
    blocked(base.mayView) || (
      <ReadListPage
        base={base}
        title={ctx.t('common.doctor_events')}
        read={read}
        data={rows}
        renderItem={({ item, index }) => (
          <Slice first={index === 0} last={index === rows.length - 1}>
            <LegacyRow vm={item} onPress={() => nav.open(legacyEventPath(item.key))} />
          </Slice>
        )}
      >
        {base.mayManage && (
          <PulseCta icon="plus" label={ctx.t('events.new_event')} onPress={() => nav.open(legacyEventPath('new'))} />
        )}
        {events?.length === 0 && <EmptyState icon="cal" tone="stone" title={ctx.t('events.no_upcoming_events')} />}
      </ReadListPage>
    )
  );
}
