import { StyleSheet, View } from 'react-native';

import { MiniTrack } from '@/ui/chart/MiniTrack';
import { PressRow } from '@/ui/list/PressRow';
import { Disc } from '@/ui/read/cells/Disc';
import { Pills } from '@/ui/read/cells/Pills';
import { RowEnd } from '@/ui/read/cells/RowEnd';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { TeamPersonView } from '../model/dayRows';
import { Caption } from './Caption';
import { look } from './look';

export function TeamPersonCard({ vm, onOpen }: { vm: TeamPersonView; onOpen: (target: string) => void }) {
  const { target, progress } = vm;
  return (
    <PressRow
      accessibilityLabel={vm.a11y}
      onPress={target ? () => onOpen(target) : undefined}
      style={[look.card, look.row]}
    >
      <View style={styles.avatar}>
        <Disc text={vm.initials} size={44} fill={brand.trust} ink={textColors.onFill} />
        {vm.live ? <View style={styles.dot} /> : null}
      </View>
      <View style={look.column}>
        <Text variant="label" weight="semibold" numberOfLines={1} style={look.ink}>
          {vm.name}
        </Text>
        <Caption numberOfLines={1}>{vm.role}</Caption>
        <Caption weight="semibold" numberOfLines={2} style={styles.live}>
          {vm.live}
        </Caption>
        <View style={look.wrap}>
          <Caption weight="semibold" style={look.ink}>
            {vm.visits}
          </Caption>
          <Caption>{vm.split}</Caption>
        </View>
        <Pills pills={vm.pills} />
        {progress !== null && (
          <View style={styles.bar}>
            <MiniTrack fill={Math.round(progress * 100)} color={progress >= 1 ? brand.onlineDot : brand.trust} />
          </View>
        )}
        <Caption>{vm.month}</Caption>
        <Caption>{vm.sales}</Caption>
      </View>
      <RowEnd target={target} />
    </PressRow>
  );
}

const { brand, textColors, surfaces } = tokens;
const styles = StyleSheet.create({
  avatar: { alignSelf: 'flex-start' },
  dot: {
    position: 'absolute',
    bottom: 0,
    end: 0,
    width: 14,
    height: 14,
    borderWidth: 2.5,
    borderRadius: 7,
    borderColor: surfaces.card,
    backgroundColor: brand.onlineDot,
  },
  live: { color: textColors.successInk },
  bar: { marginVertical: 3 },
});
