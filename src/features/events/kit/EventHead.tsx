import { StyleSheet, View } from 'react-native';

import { rtlText } from '@/core/format/direction';
import { Pill, type PillRecord } from '@/ui/status/Pill';
import { Text } from '@/ui/text/Text';

import { ColourBar } from './ColourBar';
import { Hint } from './Words';

type Props = Record<'colour' | 'eyebrow' | 'subtitle' | 'description', string | null> & {
  title: string;
  pill: PillRecord;
  byline?: string | null;
};

/** The top of an event's page. */
export const EventHead = ({ colour, eyebrow, title, subtitle, description, pill, byline }: Props) => (
  <>
    <View style={styles.row}>
      <ColourBar colour={colour} />
      <View style={styles.column}>
        <Hint text={eyebrow} />
        <Text variant="title" accessibilityRole="header" style={rtlText}>
          {title}
        </Text>
        <Hint text={subtitle} />
        <View style={styles.state}>
          <Pill pill={pill} />
          <Hint text={byline} />
        </View>
      </View>
    </View>
    {description ? <Text variant="para">{description}</Text> : null}
  </>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  column: { flex: 1, minWidth: 0, gap: 4 },
  state: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
});
