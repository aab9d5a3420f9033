import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';

import type { Point } from '@/core/format/metresBetween';
import type { MapRegion } from '@/platform/maps/port';
import type { PageHandle } from '@/platform/web-view/port';
import { liveMapPageHtml } from '@/ui/map/liveMapPageHtml';
import { liveFlyToScript, liveSetPinsScript, liveSetUserScript, zoomForDelta } from '@/ui/map/liveMapScripts';
import { MapFrame } from '@/ui/map/MapFrame';
import type { MapPin } from '@/ui/map/mapPin';
import type { LiveMapMessage } from '@/ui/map/parseLiveMapMessage';

import type { GpsPoint } from '../../base/gpsRules';

export interface LiveMap {
  /** `delta`: how many degrees to show. */
  animateTo(point: Point, delta: number): void;
}

interface Props {
  ref: Ref<LiveMap>;
  /** Only the first one counts. */
  initialRegion: Point & { readonly delta: number };
  pins: readonly MapPin[];
  user: GpsPoint | null;
  onRegion: (region: MapRegion) => void;
  /** Null: a tap beside the pins. */
  onSelect: (id: string | null) => void;
  onError: () => void;
}

export function LiveLeafletMap({
  ref,
  initialRegion: { delta: span, ...middle },
  pins,
  user,
  onRegion,
  onSelect,
  onError,
}: Props) {
  const page = useRef<PageHandle>(null);
  const [html] = useState(() => liveMapPageHtml({ ...middle, zoom: zoomForDelta(span) }));
  /** How often the page has loaded: a new one knows neither pins nor place. */
  const [loads, setLoads] = useState(0);

  useImperativeHandle(
    ref,
    () => ({
      animateTo: ({ lat, lng }, delta) =>
        page.current?.injectJavaScript(liveFlyToScript(lat, lng, zoomForDelta(delta))),
    }),
    [],
  );
  useEffect(() => {
    if (loads > 0) page.current?.injectJavaScript(liveSetPinsScript(pins));
  }, [loads, pins]);
  useEffect(() => {
    if (loads > 0 && user) page.current?.injectJavaScript(liveSetUserScript(user.lat, user.lng, user.accuracy));
  }, [loads, user]);

  function hear(message: LiveMapMessage): void {
    if (message.type === 'ready') setLoads(loads + 1);
    else if (message.type === 'region') onRegion(message);
    else onSelect(message.type === 'select' ? message.id : null);
  }
  return <MapFrame ref={page} html={html} onMessage={hear} onError={onError} />;
}
