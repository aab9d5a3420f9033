import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolate, isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { PressRow } from '@/ui/list/PressRow';
import { formatInt } from '@/ui/looks/glass/figures';
import type { GlassIconName } from '@/ui/looks/glass/glassGlyphs';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { Hint } from '../../kit/captions';
import { clientDisplayName } from '../../kit/clientWords';
import { Eyebrow } from '../../kit/Eyebrow';
import { SOFT_INK, TONES } from '../../kit/ink';
import { look } from '../../kit/look';
import { Tag } from '../../kit/Tag';
import type { BonusRequest } from '../data/bonusRecords';
import { formatRelative, statusTag, typeLabel, unitsOf } from '../model/bonusWords';

interface Props {
  ctx: ViewContext;
  request: BonusRequest;
  onOpen: (id: string) => void;
}

const Fact = ({ icon, color = SOFT_INK, children }: { icon: GlassIconName; color?: string; children?: ReactNode }) => (
  <View style={styles.fact}>
    <GlassIcon name={icon} size={14} color={color} />
    {children}
  </View>
);

export const BonusCard = memo(function BonusCard({ ctx: { t, lang, now }, request, onOpen }: Props) {
  const { id, client_name: client, client_phone: phone, brand, items, request_photos: photos } = request;
  const kind = joined(typeLabel(t, request.type), brand && clientDisplayName(brand, lang));
  const name = client ? isolateText(client) : '—';
  const tag = statusTag(t, request.status);
  const goods = t('bonusApp.unitsItems', { units: formatInt(unitsOf(request)), items: formatInt(items.length) });
  const age = formatRelative(request.created_at, t, now);
  return (
    <PressRow
      accessibilityLabel={joinA11y(name, phone && isolate(phone), tag.label, kind, goods, age)}
      onPress={() => onOpen(id)}
      style={[look.plate, styles.card]}
    >
      <View style={look.grow}>
        <Eyebrow>{kind}</Eyebrow>
        <View style={styles.line}>
          <View style={[look.grow, styles.start]}>
            <Text variant="body" weight="bold" numberOfLines={1} style={look.ink}>
              {name}
            </Text>
            <Hint text={phone && isolate(phone)} />
          </View>
          <Tag {...tag} />
        </View>
        <View style={styles.line}>
          <Fact icon="cube-outline">
            <Hint text={goods} />
          </Fact>
          {photos.length > 0 && (
            <Fact icon="camera-outline">
              <Hint text={formatInt(photos.length)} />
            </Fact>
          )}
          {request.request_lat !== null && <Fact icon="location" color={TONES.green.fg} />}
          <View style={look.grow} />
          <Hint text={age} />
        </View>
      </View>
    </PressRow>
  );
});

const styles = StyleSheet.create({
  card: { padding: 12 },
  start: { alignItems: 'flex-start' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 4 },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
