/*
 * Lays out two equally wide buttons, one to clear the filters and one to finish. It holds no
 * filter state itself, so resetting the choices and closing the sheet are left to the two
 * callbacks.
 */
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

/** The foot of a filter sheet. */
export function FilterButtons({ onClear, onDone }: { onClear: () => void; onDone: () => void }) {
  const t = useT();
  return (
    <View style={styles.buttons}>
      <GlassCta dark label={t('myDay.filter.clear')} onPress={onClear} style={styles.button} />
      <GlassCta label={t('myDay.filter.done')} onPress={onDone} style={styles.button} />
    </View>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: 10 },
  button: { flex: 1, paddingHorizontal: 10 },
});
