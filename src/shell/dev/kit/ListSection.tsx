import { memo } from 'react';
import { FlatList, View } from 'react-native';

import { CardSlice } from '@/ui/shared/CardSlice';
import { Divider } from '@/ui/shared/Divider';
import { Pill } from '@/ui/shared/Pill';
import { Row } from '@/ui/shared/Row';

const DATA = Array.from({ length: 3000 }, (_, at) => at);
const pill = { tone: 'amber', label: 'بانتظارك', icon: 'clock' } as const;
const nothing = () => undefined;
const Item = memo(({ at }: { at: number }) => (
  <CardSlice first={at === 0} last={at === 2999}>
    {at > 0 && <Divider />}
    <Row tile="blue" icon="store" title={`صيدلية الشفاء ${at}`} meta="المنصور، آخر زيارة 2 إبريل" trailing={<Pill pill={pill} />} target={`${at}`} onOpen={nothing} />
  </CardSlice>
));
const renderItem = ({ item }: { item: number }) => <Item at={item} />;
export function ListSection() {
  return (
    <View style={{ height: 700 }}>
      <FlatList testID="long" data={DATA} renderItem={renderItem} keyExtractor={String} contentContainerStyle={{ padding: 16 }} />
    </View>
  );
}
