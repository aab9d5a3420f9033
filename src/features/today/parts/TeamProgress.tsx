import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import type { TeamProgressCard } from '@/features/targets/overview';
import { Press } from '@/ui/button/Press';
import { ProgressTrack } from '@/ui/chart/ProgressTrack';
import { Divider } from '@/ui/list/Divider';
import { PulseCard } from '@/ui/list/PulseCard';
import { PacePill } from '@/ui/read/cells/PacePill';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  rows: TeamProgressCard['rows'];
  onOpen: (target: string) => void;
}

/** How far the teams have come with each brand. A row opens its board. */
export const TeamProgress = ({ rows, onOpen }: Props) => (
  <PulseCard>
    {rows.map(({ key, title, pct, fill, marker, meta, target, a11y }, at) => (
      <Fragment key={key}>
        {at > 0 && <Divider inset={14} />}
        <Press accessibilityLabel={a11y} dim={0.7} onPress={() => onOpen(target)} style={styles.row}>
          <View style={styles.line}>
            <Text variant="label" weight="semibold" numberOfLines={1} style={styles.title}>
              {title}
            </Text>
            <PacePill {...pct} />
          </View>
          <ProgressTrack fill={fill} marker={marker} />
          <Text variant="caption" style={styles.meta}>
            {meta}
          </Text>
        </Press>
      </Fragment>
    ))}
  </PulseCard>
);

const { textColors } = tokens;
const styles = StyleSheet.create({
  row: { gap: 8, padding: 14 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1, color: textColors.primary },
  meta: { color: textColors.secondary },
});
