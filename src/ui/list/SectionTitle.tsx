import { Pressable, StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  title: string;
  link?: string | null;
  onLink?: () => void;
  /** At its end, such as the order of the rows. */
  aside?: string | null;
}

/** The heading over a group of rows, with a link such as "See all" at its end. */
export function SectionTitle({ title, link, onLink, aside }: Props) {
  const { flat } = useFinish();
  return (
    <View style={flat ? styles.flat : styles.raised}>
      <Text variant="heading" accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {link && onLink ? (
        <Pressable accessibilityRole="link" accessibilityLabel={link} hitSlop={8} onPress={onLink} style={linkStyle}>
          <Text variant="label" style={flat ? styles.flatLink : styles.link}>
            {link}
          </Text>
        </Pressable>
      ) : null}
      {aside ? (
        <Text variant="caption" style={styles.aside}>
          {aside}
        </Text>
      ) : null}
    </View>
  );
}

const line = {
  flexDirection: 'row',
  alignItems: 'baseline',
  justifyContent: 'space-between',
  gap: 12,
  paddingBottom: 10,
} as const;
const link = { color: tokens.textColors.redInk } as const;
const styles = StyleSheet.create({
  raised: { ...line, paddingTop: 26, paddingHorizontal: 6 },
  flat: { ...line, paddingTop: 22, paddingHorizontal: 2 },
  aside: { color: tokens.textColors.secondary },
  title: { flexShrink: 1, color: tokens.textColors.primary },
  link,
  flatLink: { ...link, fontSize: 13 },
});
const linkStyle = pressDim(0.6, null);
