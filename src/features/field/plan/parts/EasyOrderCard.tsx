import { View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { isolate, isolateText } from '@/core/format/bidi';
import { useLanguage, useT } from '@/core/lang/useT';
import { Text } from '@/ui/text/Text';

import { StatusChip } from '../../client-file/StatusChip';
import { type RankedOrder, shownStatus } from '../../clientbook/reorderRhythm';
import { Hint } from '../../kit/captions';
import { clientDisplayName } from '../../kit/clientWords';
import { FileCard } from '../../kit/FileCard';
import { IconRow } from '../../kit/IconRow';
import { look } from '../../kit/look';
import { Onward } from '../../kit/Onward';
import { TextLink } from '../../kit/TextLink';
import { clientPath } from '../../links';
import { easyOrderLine } from '../model/clientLines';

interface Props {
  order: RankedOrder;
  isAdded: boolean;
  onAdd: () => void;
}

export function EasyOrderCard({ order, isAdded, onAdd }: Props) {
  const t = useT();
  const nav = useNav();
  const lang = useLanguage();
  const name = isolateText(clientDisplayName(order, lang) || '—');
  return (
    <FileCard>
      <IconRow
        icon="medkit-outline"
        tone="green"
        title={name}
        sub={easyOrderLine(t, order)}
        end={<Onward />}
        onPress={() => nav.open(clientPath(order.client_id))}
      />
      {order.top?.map(({ key, item, status }) => (
        <View key={key} style={[look.line, { justifyContent: 'space-between' }]}>
          <Text variant="meta" numberOfLines={1} style={look.name}>
            {isolate(item)}
          </Text>
          <StatusChip s={shownStatus(status)} />
        </View>
      ))}
      {isAdded ? (
        <Hint tone="green" text={t('easyOrders.added')} />
      ) : (
        <TextLink icon="add" tone="red" label={t('easyOrders.addToPlan')} onPress={onAdd} />
      )}
    </FileCard>
  );
}
