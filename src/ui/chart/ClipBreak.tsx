import { StyleSheet, View } from 'react-native';

/** The cut through a bar that would go on far above the chart. */
export function ClipBreak() {
  return <View style={styles.cut} />;
}

const styles = StyleSheet.create({
  cut: {
    position: 'absolute',
    top: 22,
    start: -3,
    end: -3,
    height: 4,
    backgroundColor: '#FFFFFF',
    transform: [{ rotate: '-14deg' }],
    pointerEvents: 'none',
  },
});
