import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

import { FilterChip } from './FilterChip';
import { TONES } from './ink';
import { look } from './look';

interface Props {
  text: string;
  /** Draws it as a warning: the data on show is incomplete. */
  warn?: boolean;
  onRetry?: () => void;
}

/** Stands in place of a list, or over one. */
export function Notice({ text, warn, onRetry }: Props) {
  const t = useT();
  return (
    <View style={[look.plate, styles.box, warn && styles.warn]}>
      <Text variant="meta" role={warn ? 'status' : undefined} style={[look.grow, warn ? styles.warnInk : look.soft]}>
        {text}
      </Text>
      {onRetry && <FilterChip role="button" label={t('myDay.retry')} onPress={onRetry} />}
    </View>
  );
}

export const Waiting = () => (
  <ActivityIndicator accessibilityLabel={useT()('myDay.loading')} color={GX.trust} style={styles.waiting} />
);

const styles = StyleSheet.create({
  box: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 12 },
  warn: { borderColor: 'transparent', backgroundColor: TONES.amber.bg },
  warnInk: { color: TONES.amber.fg },
  waiting: { padding: 16 },
});
