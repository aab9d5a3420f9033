import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { GlassCard } from '@/ui/looks/glass/GlassCard';
import type { GlassIconName } from '@/ui/looks/glass/glassGlyphs';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { Text } from '@/ui/text/Text';

import { SOFT_INK } from './ink';
import { look } from './look';

interface Props {
  icon?: GlassIconName;
  title?: string;
  /** At the end of the title's line. */
  end?: ReactNode;
}

export const FileCard = ({ icon, title, end, children }: PropsWithChildren<Props>) => (
  <GlassCard variant="soft" style={styles.card}>
    {title !== undefined && (
      <View style={styles.head}>
        {icon && <GlassIcon name={icon} size={17} color={SOFT_INK} />}
        <Text variant="label" weight="bold" accessibilityRole="header" style={[look.grow, look.ink]}>
          {title}
        </Text>
        {end}
      </View>
    )}
    {children}
  </GlassCard>
);

const styles = StyleSheet.create({
  card: { gap: 8, padding: 14 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
