import { StyleSheet, View } from 'react-native';

import { gradient } from '@/platform/gradient';
import { hidden } from '@/ui/theme/hidden';

/** Pale enough for small grey text, and coloured enough for a glass card to stand out. */
const WASH = gradient(
  [
    'radial-gradient(90% 40% at 100% 0%, rgba(227,6,19,0.08) 0%, rgba(227,6,19,0) 70%)',
    'radial-gradient(100% 45% at 0% 30%, rgba(93,168,201,0.24) 0%, rgba(93,168,201,0) 72%)',
    'radial-gradient(110% 45% at 80% 95%, rgba(201,183,156,0.32) 0%, rgba(201,183,156,0) 72%)',
  ].join(', '),
);

/** The page under a screen of the glass look. */
export const Wallpaper = () => <View {...hidden()} style={[StyleSheet.absoluteFill, styles.page, WASH]} />;

const styles = StyleSheet.create({ page: { backgroundColor: '#F3F1ED', pointerEvents: 'none' } });
