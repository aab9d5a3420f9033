import { View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { joinNames } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';

import { useSpecialityText } from '../../clientbook/useSpecialityName';
import { Hint } from '../../kit/captions';
import { look } from '../../kit/look';
import type { ClientChangeGroup } from '../model/changeGroups';
import { ChangeDecision } from './ChangeDecision';
import { ChangeTable } from './ChangeTable';
import { PinProposals } from './PinProposals';
import { ReviewCard } from './ReviewCard';

/** All that waits about one client. */
export function GroupCard({ ctx, g, focused }: { ctx: ViewContext; g: ClientChangeGroup; focused: boolean }) {
  const speciality = useSpecialityText()(g.speciality);
  return (
    <ReviewCard
      ctx={ctx}
      kind={g.kind}
      name={g.name}
      sub={speciality && isolateText(speciality)}
      clientId={g.clientId}
      from={joinNames(g.requesters, ctx.lang)}
      at={g.newestAt}
      focused={focused}
    >
      {g.pins.length > 0 && <PinProposals ctx={ctx} g={g} />}
      {g.others.map((c) => (
        <View key={c.id} style={[look.divided, { gap: 8, paddingTop: 8 }]}>
          <Hint
            text={g.requesters.length > 1 && ctx.t('clientChange.from', { name: isolateText(c.requester ?? '') })}
          />
          <ChangeTable ctx={ctx} c={c} />
          <ChangeDecision c={c} />
        </View>
      ))}
    </ReviewCard>
  );
}
