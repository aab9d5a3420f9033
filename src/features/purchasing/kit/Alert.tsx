/*
 * Draws a notice as a tinted row with an icon and a text, in which the bold runs found by
 * parseBold become nested texts of the same ink.
 */
import { StyleSheet, View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { parseBold, type Toned } from '../model/tone';
import { box, TONES } from './look';

export function Alert({ tone, text, icon = 'alert' }: Toned & { icon?: IconName }) {
  // Stone keeps its fill but swaps its ink for the offline one; the other tones use their TONES
  // pair as it stands.
  const { fill, ink } = tone === 'stone' ? { ...TONES.stone, ink: tokens.textColors.offlineInk } : TONES[tone];
  return (
    <View accessibilityRole="alert" style={[box.row, styles.alert, { backgroundColor: fill }]}>
      <PulseIcon name={icon} size={16} color={ink} />
      <Text variant="meta" style={[box.grow, { color: ink }]}>
        {parseBold(text).map((run) =>
          run.bold ? (
            <Text key={run.text} variant="meta" weight="bold" style={{ color: ink }}>
              {run.text}
            </Text>
          ) : (
            run.text
          ),
        )}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({ alert: { borderRadius: 12, paddingHorizontal: 12, paddingVertical: 9 } });
