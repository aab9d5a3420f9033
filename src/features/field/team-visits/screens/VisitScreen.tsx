import { View } from 'react-native';

import { DockScrollView } from '@/ui/dock/DockScrollView';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { CallAnswers } from '@/ui/read/team/CallAnswers';
import { DetailHeader } from '@/ui/read/team/DetailHeader';
import { Facts } from '@/ui/read/team/Facts';
import { FlagCard } from '@/ui/read/team/FlagCard';
import { MapBlock } from '@/ui/read/team/MapBlock';
import { OrderCheck } from '@/ui/read/team/OrderCheck';

import { CommentsLink } from '../../reading/CommentsLink';
import { FieldAge } from '../../reading/FieldAge';
import { FieldPage } from '../../reading/FieldPage';
import { StateCell } from '../../reading/StateCell';
import { emptyItem, errorItem, skeletonItem } from '../../reading/stateItem';
import { useBase } from '../../reading/useBase';
import { useDailyRead } from '../../reading/useDailyRead';
import { useFlagStore } from '../../useFlagStore';
import { parseVisitDetail, visitDetailPath } from '../data/visitDetail';
import { flagVM } from '../model/flagItems';
import { visitVM } from '../model/visitVM';

/** One visit, with what was answered in it and why it was flagged. */
export function VisitScreen({ visitId, employeeId }: { visitId: string; employeeId: string | null }) {
  const base = useBase();
  const { ctx, nav, served, viewer } = base;
  const read = useDailyRead(served.visits ? visitDetailPath(visitId, employeeId) : null, parseVisitDetail);
  // they are on the phone, also when the visit is not
  const flags = useFlagStore().rows.filter(({ visit_ids }) => visit_ids.includes(visitId));
  const vm = read.data && visitVM(ctx, read.data);
  const { state } = read.section;
  const missing = state === 'gone' ? emptyItem(state, ctx.t('field.visit_gone')) : errorItem(state);

  return (
    <FieldPage base={base} needs="visits" reads={[read]} title={ctx.t('field.visit_title')}>
      <DockScrollView refreshControl={<PullToRefresh />}>
        <FieldAge ctx={ctx} reads={[read]} />
        <View style={{ gap: 12 }}>
          {vm && <DetailHeader vm={vm.head} />}
          {flags.map((flag) => (
            <FlagCard key={flag.flag_id} vm={flagVM(ctx, flag, viewer)} />
          ))}
          {vm ? (
            <>
              <Facts title={ctx.t('field.visit_details')} facts={vm.facts} />
              <CallAnswers title={ctx.t('callAnswers.title')} lines={vm.answers} />
              {vm.order && <OrderCheck title={ctx.t('field.order_check')} pill={vm.order} />}
              {vm.map && <MapBlock vm={vm.map} />}
              {vm.comments && <CommentsLink link={vm.comments} onOpen={nav.open} />}
            </>
          ) : (
            <StateCell item={state === 'loading' ? skeletonItem(state, 2) : missing} onRetry={read.refresh} />
          )}
        </View>
      </DockScrollView>
    </FieldPage>
  );
}
