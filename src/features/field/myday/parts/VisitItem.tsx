/*
 * Draws one entry of a flat list that mixes day headings with visits. The item's type decides
 * between a heading with a count and a pressable card that hands its target path to onOpen. The
 * texts arrive ready-made in the item, so nothing is formatted here. The memo skips a redraw only
 * while item and onOpen stay the same references, so a parent that passes a new function at each
 * draw loses that gain.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { PressRow } from '@/ui/list/PressRow';
import { Text } from '@/ui/text/Text';

import { ClassBadge } from '../../kit/ClassBadge';
import { look } from '../../kit/look';
import { Onward } from '../../kit/Onward';
import { Tag } from '../../kit/Tag';
import { TypeIcon } from '../../kit/TypeIcon';
import type { DayHead, VisitView } from '../model/visitItems';

/** A visit, or the day above some. */
export const VisitItem = memo(function VisitItem({
  item,
  onOpen,
}: {
  item: DayHead | VisitView;
  onOpen: (path: string) => void;
}) {
  // This early return also narrows the union: below it TypeScript knows the item as a VisitView,
  // so the visit's fields can be taken apart.
  if (item.type === 'day') {
    return (
      <View style={[look.line, styles.day]}>
        <Text variant="label" weight="bold" accessibilityRole="header" style={[look.grow, look.ink]}>
          {item.title}
        </Text>
        <Text variant="caption" style={look.soft}>
          {item.count}
        </Text>
      </View>
    );
  }
  const { name, clientType, cls, meta, tag, target, a11y } = item;
  return (
    <View style={styles.visit}>
      <PressRow accessibilityLabel={a11y} onPress={() => onOpen(target)} style={[look.plate, look.row]}>
        <TypeIcon type={clientType} size={18} />
        <View style={look.grow}>
          <View style={look.line}>
            <Text variant="label" weight="semibold" numberOfLines={1} style={look.name}>
              {name}
            </Text>
            {cls ? <ClassBadge cls={cls} /> : null}
          </View>
          <Text variant="caption" style={look.soft}>
            {meta}
          </Text>
          {tag && (
            <View style={look.line}>
              <Tag {...tag} />
            </View>
          )}
        </View>
        <Onward />
      </PressRow>
    </View>
  );
});

const styles = StyleSheet.create({
  day: { paddingTop: 12, paddingBottom: 6, paddingHorizontal: 4 },
  visit: { paddingBottom: 6 },
});
