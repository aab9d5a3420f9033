import { type PropsWithChildren, use } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { isRtl } from '@/core/format/direction';

type Edge = 'top' | 'right' | 'bottom' | 'left';

interface Props {
  edges?: readonly Edge[];
  /** Beyond the inset, on each of the edges. */
  extra?: number;
  style?: StyleProp<ViewStyle>;
  className?: string;
}

const ALL: readonly Edge[] = ['top', 'right', 'bottom', 'left'];
const NO_INSETS = { top: 0, right: 0, bottom: 0, left: 0 }; // physical: a camera hole stays where it is

/** Keeps the content of a full-screen window off the phone's bars and holes. */
export function ModalSafeArea({ edges = ALL, extra = 0, style, className, children }: PropsWithChildren<Props>) {
  const insets = use(SafeAreaInsetsContext) ?? NO_INSETS;
  const [start, end] = isRtl() ? (['right', 'left'] as const) : (['left', 'right'] as const);
  const room = (edge: Edge) => (edges.includes(edge) ? insets[edge] + extra : undefined);
  const padding = Object.entries({
    paddingTop: room('top'),
    paddingBottom: room('bottom'),
    paddingStart: room(start),
    paddingEnd: room(end),
  }).filter(([, value]) => value !== undefined);
  return (
    <View className={className} style={[style, Object.fromEntries(padding)]}>
      {children}
    </View>
  );
}
