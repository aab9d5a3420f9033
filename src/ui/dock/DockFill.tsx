import { StyleSheet, View } from 'react-native';

import { hidden } from '@/ui/theme/hidden';

import { DOCK, dockFill } from './dockGeometry';

/** The ground of a floating dock, behind its tabs. */
export function DockFill() {
  return <View {...hidden()} style={[StyleSheet.absoluteFill, styles.fill]} />;
}

const styles = StyleSheet.create({
  fill: { borderRadius: DOCK.radius, backgroundColor: dockFill('android').color, pointerEvents: 'none' },
});
