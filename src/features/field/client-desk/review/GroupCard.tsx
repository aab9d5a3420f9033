import { View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';

import { Hint } from '../../kit/captions';
import { look } from '../../kit/look';
import type { ClientChangeGroup } from '../model/changeGroups';
import { ChangeDecision } from './ChangeDecision';
import { ChangeTable } from './ChangeTable';
import { PinProposals } from './PinProposals';
import { ReviewCard } from './ReviewCard';

/** All that waits about one client. */
export const GroupCard = ({ ctx, g, focused }: { ctx: ViewContext; g: ClientChangeGroup; focused: boolean }) => (
  <ReviewCard
    ctx={ctx}
    kind={g.kind}
    name={g.name}
    sub={g.speciality && isolateText(g.speciality)}
    clientId={g.clientId}
    from={g.requesters.join('، ')}
    at={g.newestAt}
    focused={focused}
  >
    <PinProposals ctx={ctx} g={g} />
    {g.others.map((c) => (
      <View key={c.id} style={[look.divided, { gap: 8, paddingTop: 8 }]}>
        <Hint text={g.requesters.length > 1 && ctx.t('clientChange.from', { name: isolateText(c.requester ?? '') })} />
        <ChangeTable ctx={ctx} c={c} />
        <ChangeDecision c={c} />
      </View>
    ))}
  </ReviewCard>
);
