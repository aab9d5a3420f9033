import { memo, useEffect, useEffectEvent, useRef, useState } from 'react';
import { type GestureResponderEvent, Platform, StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { useT } from '@/core/lang/useT';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { type Drawing, type Stroke, strokePath } from '../model/strokePath';

interface Props {
  /** Another one empties the pad. */
  resetKey: number;
  /** After each stroke; null for an empty pad. */
  onChange: (drawing: Drawing | null) => void;
  /** A finger is on the pad: the page must not scroll under it. */
  onDrawing: (isDrawing: boolean) => void;
}

const HEIGHT = 180;
/** A finger trembles: what lies closer than this to the last point adds nothing. */
const NEAREST = 1.5;

/** Takes a signature. */
export const SignaturePad = (props: Props) => <Pad key={props.resetKey} {...props} />;

const clamp = (value: number, most: number) => Math.min(Math.max(value, 0), most);

function Pad({ onChange, onDrawing }: Props) {
  const t = useT();
  const [done, setDone] = useState<readonly Stroke[]>([]);
  const [live, setLive] = useState<Stroke | null>(null);
  // a finger is faster than the next render
  const pen = useRef({ width: 0, x: 0, y: 0, stroke: null as number[] | null, strokes: [] as Stroke[] });
  const reset = useEffectEvent(() => {
    onDrawing(false); // a pad that is emptied under a finger does not see it leave
    onChange(null);
  });
  useEffect(() => reset(), []);

  function addPoint(x: number, y: number): void {
    const { stroke, width } = pen.current;
    if (!stroke) return;
    const [toX, toY] = [clamp(x, width), clamp(y, HEIGHT)];
    const [fromX = Infinity, fromY = Infinity] = stroke.slice(-2);
    if (Math.abs(toX - fromX) + Math.abs(toY - fromY) < NEAREST) return;
    stroke.push(toX, toY);
    setLive([...stroke]);
  }

  function start({ nativeEvent: at }: GestureResponderEvent): void {
    onDrawing(true);
    // the place within the pad is only sure at the start: later it may be told from another view
    Object.assign(pen.current, { x: at.pageX - at.locationX, y: at.pageY - at.locationY, stroke: [] });
    addPoint(at.locationX, at.locationY);
  }

  /** Also when the phone takes the finger away: what is drawn is what will be saved. */
  function end(): void {
    const { stroke, strokes, width } = pen.current;
    if (!stroke) return;
    strokes.push(stroke);
    pen.current.stroke = null;
    setDone([...strokes]);
    setLive(null);
    onDrawing(false);
    onChange({ strokes: [...strokes], width, height: HEIGHT });
  }

  const always = () => true;
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={t('owner.signature_pad')}
      onLayout={({ nativeEvent }) => void (pen.current.width = nativeEvent.layout.width)}
      onStartShouldSetResponder={always}
      onStartShouldSetResponderCapture={always}
      onMoveShouldSetResponder={always}
      onMoveShouldSetResponderCapture={always}
      onResponderTerminationRequest={() => false}
      onResponderGrant={(event) => {
        start(event);
        return true; // the scrolling page below gets nothing of this touch
      }}
      onResponderMove={({ nativeEvent: at }) => addPoint(at.pageX - pen.current.x, at.pageY - pen.current.y)}
      onResponderRelease={end}
      onResponderTerminate={end}
      // a signature runs the same way in both languages
      style={[styles.pad, { direction: 'ltr' }, IN_BROWSER]}
    >
      <View {...hidden()} style={styles.baseline} />
      <View {...hidden()} style={styles.ink}>
        <Svg width="100%" height={HEIGHT}>
          <Finished strokes={done} />
          {live && <Ink stroke={live} />}
        </Svg>
      </View>
    </View>
  );
}

/** Stays as it is while the next stroke is drawn, however many there are. */
const Finished = memo(({ strokes }: { strokes: readonly Stroke[] }) =>
  Array.from(strokes, (stroke, at) => <Ink key={at} stroke={stroke} />),
);

const Ink = memo(({ stroke }: { stroke: Stroke }) => (
  <Path
    d={strokePath(stroke)}
    stroke="#0b1f5c"
    strokeWidth={3}
    strokeLinecap="round"
    strokeLinejoin="round"
    fill="none"
  />
));

const IN_BROWSER =
  Platform.OS === 'web' ? ({ touchAction: 'none', userSelect: 'none', cursor: 'crosshair' } as object) : null;
const styles = StyleSheet.create({
  pad: {
    height: HEIGHT,
    width: '100%',
    overflow: 'hidden',
    borderRadius: 16,
    backgroundColor: '#FFFFFF',
    boxShadow: `inset 0 0 0 1px ${tokens.line.hair2}`,
  },
  baseline: {
    position: 'absolute',
    start: 24,
    end: 24,
    bottom: 36,
    height: 1,
    backgroundColor: tokens.line.hair2,
    pointerEvents: 'none',
  },
  ink: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
