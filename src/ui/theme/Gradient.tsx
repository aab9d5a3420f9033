import { StyleSheet, View } from 'react-native';

import { gradient } from '@/platform/gradient';

import { hidden } from './hidden';

export interface GradientStop {
  /** 0 to 1. */
  readonly offset: number;
  readonly color: string;
  /** 0 to 1. */
  readonly opacity?: number;
}

interface Props {
  stops: readonly GradientStop[];
  /** As in CSS: 180 runs from top to bottom. It never mirrors by itself: pass 360 minus the angle for that. */
  angle?: number;
  radius?: number;
}

/** A linear gradient over the whole box of its parent, behind the children that follow it. */
export function GradientFill({ stops, angle = 180, radius = 0 }: Props) {
  const list = stops.map((stop) => `${withOpacity(stop)} ${stop.offset * 100}%`).join(', ');
  return (
    <View
      {...hidden()}
      style={[
        StyleSheet.absoluteFill,
        gradient(`linear-gradient(${angle}deg, ${list})`),
        { borderRadius: radius, pointerEvents: 'none' },
      ]}
    />
  );
}

function withOpacity({ color, opacity = 1 }: GradientStop): string {
  if (opacity === 1 || !color.startsWith('#')) return color;
  const [red, green, blue] = [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16));
  return `rgba(${red},${green},${blue},${opacity})`;
}
