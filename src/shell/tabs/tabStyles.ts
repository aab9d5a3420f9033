import { StyleSheet } from 'react-native';

import { DOCK } from '@/ui/dock/dockGeometry';
import { tokens } from '@/ui/theme/tokens';

/** A tab of either dock. */
export const tabStyles = StyleSheet.create({
  tab: {
    flex: 1,
    minHeight: DOCK.minTarget,
    alignItems: 'center',
    justifyContent: 'center',
    gap: DOCK.gap,
    borderRadius: DOCK.tabRadius,
  },
  selected: { backgroundColor: tokens.surfaces.redTintFill },
  // on a narrow phone with large text the longest name is a little wider than its tab
  label: { width: '120%', maxWidth: '120%', textAlign: 'center' },
});
