/*
 * Two small grey captions in one style: one for form fields, which may wrap freely, and one for
 * figures, which stops at two lines and can be centred.
 */
import { StyleSheet } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** Above a field of a form. */
export const FieldLabel = ({ text }: { text: string }) => (
  <Text variant="caption" style={styles.label}>
    {text}
  </Text>
);

/** Under or over a figure. */
export const Lbl = ({ text, center = false }: { text: string; center?: boolean }) => (
  <Text variant="caption" numberOfLines={2} style={[styles.label, center && styles.centred]}>
    {text}
  </Text>
);

/**
 * `stretch` gives the text the full width even in a parent that centres its children, which leaves
 * `centred` room to work in.
 */
const styles = StyleSheet.create({
  label: { alignSelf: 'stretch', fontSize: 11.5, color: tokens.textColors.tertiary },
  centred: { textAlign: 'center' },
});
