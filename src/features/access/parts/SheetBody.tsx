import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { Halo, type HaloTone } from '@/ui/page/Halo';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  icon: IconName;
  tone: HaloTone;
  title: string;
  body: string;
  /** What can be done, one below the other. */
  children: ReactNode;
}

/** The inside of a sheet that says one thing and offers what to do about it. */
export function SheetBody({ icon, tone, title, body, children }: Props) {
  return (
    <View style={styles.sheet}>
      <Halo icon={icon} tone={tone} />
      <View style={styles.words}>
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <Text variant="para" style={styles.body}>
          {body}
        </Text>
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: 12, paddingHorizontal: 20, paddingTop: 8 },
  words: { gap: 6, paddingVertical: 6 },
  title: { color: tokens.textColors.primary, textAlign: 'center' },
  body: { color: tokens.textColors.secondary, textAlign: 'center' },
});
