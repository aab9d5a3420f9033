import { StyleSheet, View } from 'react-native';

import { isolate, isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { useLanguage, useT } from '@/core/lang/useT';
import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { useSpecialityText } from '../clientbook/useSpecialityName';
import { Hint } from '../kit/captions';
import { clientDisplayName, clientTypeLabel } from '../kit/clientWords';
import type { Tone } from '../kit/ink';
import { look } from '../kit/look';
import { Onward } from '../kit/Onward';
import { Tag } from '../kit/Tag';
import { TypeIcon } from '../kit/TypeIcon';
import type { PlanClient } from './data/ownPlan';

interface Props {
  client: Pick<PlanClient, 'name' | 'arabic_name' | 'client_type' | 'speciality'>;
  sub?: string | null;
  tag?: { readonly label: string; readonly tone: Tone };
  onPress: () => void;
}

export function CompactClientRow({ client, sub, tag, onPress }: Props) {
  const t = useT();
  const lang = useLanguage();
  const specialityText = useSpecialityText();
  const name = isolateText(clientDisplayName(client, lang) || '—');
  const speciality = specialityText(client.speciality)?.trim();
  const line = joined(
    client.client_type === 'other' ? null : clientTypeLabel(client.client_type, t),
    speciality && isolate(speciality),
    sub,
  );
  return (
    <PressRow accessibilityLabel={joinA11y(name, line, tag?.label)} onPress={onPress} style={[look.plate, look.row]}>
      <TypeIcon type={client.client_type} />
      <View style={styles.words}>
        <Text variant="body" weight="semibold" numberOfLines={1} style={look.ink}>
          {name}
        </Text>
        <Hint text={line} />
      </View>
      {tag ? <Tag {...tag} /> : <Onward />}
    </PressRow>
  );
}

const styles = StyleSheet.create({ words: { flex: 1, alignItems: 'flex-start', minWidth: 0 } });
