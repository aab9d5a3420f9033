/*
 * Draws one client of a list as a row that can be pressed, with an icon, the name, a line of facts
 * and a tag. The raw client_kind is first reduced by typeOfKind, and the resulting type then picks
 * the icon, the tag's tone and its label. The row keeps no state: the language and the current
 * time come from the context, and a press goes straight to the caller.
 */
import { StyleSheet, View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { unbroken } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import { PressRow } from '@/ui/list/PressRow';
import { GX } from '@/ui/looks/glass/gx';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import type { ClientListRow } from '../../clientbook/clientListPage';
import { clientAreaText } from '../../clientbook/placeNames';
import { clientDisplayName, clientTypeLabel, formatRelative } from '../../kit/clientWords';
import { look } from '../../kit/look';
import { Onward } from '../../kit/Onward';
import { Tag } from '../../kit/Tag';
import { TypeIcon } from '../../kit/TypeIcon';
import { typeOfKind } from '../data/queueNewClient';

/**
 * Has an entry for each type that typeOfKind can give, so the lookup below needs no fallback. A
 * type added there needs a tone here.
 */
const TONES = { pharmacy: 'red', doctor: 'blue', clinic: 'amber', hospital: 'gray', other: 'gray' } as const;

interface Props {
  ctx: ViewContext;
  row: ClientListRow;
  /**
   * Already the text to show, not looked up here; null leaves it out of the line of facts.
   */
  speciality: string | null;
  onPress: () => void;
}

export function ListRow({ ctx: { t, lang, now }, row, speciality, onPress }: Props) {
  const type = typeOfKind(row.client_kind);
  // The name is isolated once, since the same string serves both the heading and the accessibility
  // label.
  const [name, label] = [isolateText(clientDisplayName(row, lang)), clientTypeLabel(type, t)];
  // The area_name of the row steps in when no area text can be had for this language.
  const area = clientAreaText(row, lang) ?? row.area_name;
  // The visit part is there in either case, as a relative time or as 'never visited', so a client
  // without speciality and area still has something under its name.
  const meta = joined(
    speciality && isolateText(speciality),
    area && isolateText(area),
    unbroken(row.last_visit_at ? formatRelative(row.last_visit_at, t, now) : t('clients.detail.neverVisited')),
  );
  return (
    <PressRow
      accessibilityLabel={joinA11y(name, label, meta)}
      dim={0.8}
      onPress={onPress}
      style={[look.plate, look.row, styles.row]}
    >
      <View style={styles.badge}>
        <TypeIcon type={type} size={17} />
      </View>
      <View style={look.grow}>
        <Text variant="label" weight="semibold" numberOfLines={1} style={[look.ink, styles.name]}>
          {name}
        </Text>
        <View style={look.line}>
          <Text variant="caption" numberOfLines={2} style={[look.grow, look.soft]}>
            {meta}
          </Text>
          <Tag tone={TONES[type]} label={label} />
        </View>
      </View>
      <Onward />
    </PressRow>
  );
}

/**
 * The badge is a circle because its radius of 19 is half of its side of 38.
 */
const styles = StyleSheet.create({
  row: { gap: 8, marginBottom: 6 },
  name: { alignSelf: 'flex-start' }, // also one in the other script
  badge: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 38,
    height: 38,
    borderWidth: 1,
    borderRadius: 19,
    borderColor: GX.sep,
  },
});
