import { StyleSheet, View } from 'react-native';

import { isolate, isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { useLanguage, useT } from '@/core/lang/useT';
import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { Hint } from '../kit/captions';
import { clientDisplayName } from '../kit/clientWords';
import { look } from '../kit/look';
import { Tag } from '../kit/Tag';
import type { CrmVisit } from '../workday/crmVisit';
import { durationMin, localClock, recentDay, statusTag } from './model/visitRows';

interface Props {
  visit: CrmVisit;
  /** The list holds the visits of others too. */
  showRep?: boolean;
  onPress?: () => void;
}

export function VisitCard({ visit, showRep, onPress }: Props) {
  const t = useT();
  const lang = useLanguage();
  const name = isolateText(clientDisplayName(visit.client ?? {}, lang) || '—');
  const [tag, inside] = [statusTag(t, visit), visit.end_in_geofence];
  const rep = showRep ? isolate(visit.rep_name ?? visit.rep_id.slice(0, 8)) : null;
  const facts = joined(
    recentDay(t, visit.started_at),
    localClock(visit.started_at),
    // else the tag says that it is running
    (visit.ended_at || (visit.pending_sync && visit.status === 'in-progress')) &&
      durationMin(t, visit.started_at, visit.ended_at),
    rep,
  );
  const fence = inside === null ? null : t(inside ? 'visits.inFence' : 'visits.outOfFence');
  return (
    <PressRow
      accessibilityLabel={joinA11y(name, facts, fence, tag.label)}
      onPress={onPress}
      style={[look.plate, look.row]}
    >
      <View style={styles.words}>
        <Text variant="body" weight="semibold" numberOfLines={1} style={look.ink}>
          {name}
        </Text>
        <Hint text={facts} />
        <Hint text={fence} tone={inside ? 'green' : 'red'} />
      </View>
      <Tag {...tag} />
    </PressRow>
  );
}

const styles = StyleSheet.create({ words: { flex: 1, alignItems: 'flex-start', minWidth: 0 } });
