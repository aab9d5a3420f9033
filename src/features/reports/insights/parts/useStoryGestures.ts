import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { PanResponder, type View } from 'react-native';

import { isRtl } from '@/core/format/direction';

import { isCloseSwipe, tapZone } from '../model/viewer';

interface Handlers {
  readonly onNext: () => void;
  readonly onPrev: () => void;
  readonly onClose: () => void;
}

/** A finger that moves less than this has tapped. */
const TAP = 10;
const MOVES = 8;

interface Release {
  readonly pageX: number;
  readonly dx: number;
  readonly dy: number;
  readonly vy: number;
}

/** For the area of a story: a tap at its start goes back, elsewhere on, and a swipe down closes. */
export function useStoryGestures({ onNext, onPrev, onClose }: Handlers) {
  const area = useRef<View>(null);
  const [place, setPlace] = useState({ x: 0, width: 1 });
  const [last, setLast] = useState<Release | null>(null);
  const [pan] = useState(() =>
    PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      onMoveShouldSetPanResponder: (_event, { dx, dy }) => Math.max(Math.abs(dx), Math.abs(dy)) > MOVES,
      onPanResponderRelease: ({ nativeEvent }, { dx, dy, vy }) => setLast({ pageX: nativeEvent.pageX, dx, dy, vy }),
    }),
  );
  const act = useEffectEvent(({ pageX, dx, dy, vy }: Release) => {
    if (isCloseSwipe(dx, dy, vy)) return onClose();
    if (Math.abs(dx) >= TAP || Math.abs(dy) >= TAP) return undefined;
    // `locationX` is measured from whatever part of the story the finger has touched
    return tapZone(pageX - place.x, place.width, isRtl()) === 'next' ? onNext() : onPrev();
  });
  useEffect(() => {
    if (last) act(last);
  }, [last]);

  const onLayout = () => area.current?.measureInWindow((x, _y, width) => setPlace({ x, width }));
  return { ref: area, onLayout, ...pan.panHandlers };
}
