import { useMemo } from 'react';

import { visitPath } from '../../links';
import { FieldPage } from '../../reading/FieldPage';
import { isManager } from '../../reading/fieldViewer';
import { useBase } from '../../reading/useBase';
import { useDailyRead } from '../../reading/useDailyRead';
import { useFlagStore } from '../../useFlagStore';
import { parsePharmacyDetail, pharmacyDetailPath } from '../data/pharmacyDetail';
import { pharmacyDetailVM } from '../model/pharmacyDetailVM';
import { Body } from '../parts/Body';
import { useOpenHandlers } from './handlers';

/** One pharmacy, as one representative works it. */
export function PharmacyScreen({ pharmacyId, employeeId }: { pharmacyId: string; employeeId: string | null }) {
  const base = useBase();
  const { ctx, nav, served, viewer } = base;
  const { byId: flags } = useFlagStore();
  const path = served.pharmacies && pharmacyId ? pharmacyDetailPath(pharmacyId, employeeId) : null;
  const read = useDailyRead(path, parsePharmacyDetail, { dim: true });
  const { data: body } = read;
  const items = useMemo(() => {
    if (!body) return [];
    const visitTarget = (id: string, rep: string | null) => (served.visits ? visitPath(id, rep) : null);
    const { money, employeeId: self } = viewer;
    return pharmacyDetailVM(ctx, { body, money, manager: isManager(viewer), flags, visitTarget, self });
  }, [ctx, body, flags, served, viewer]);
  return (
    <FieldPage base={base} needs="pharmacies" reads={[read]} title={ctx.t('field.pharmacy')}>
      <Body
        ctx={ctx}
        read={read}
        items={items}
        h={useOpenHandlers(nav.open)}
        notFound={ctx.t('field.not_in_your_scope')}
      />
    </FieldPage>
  );
}
