import { scriptJson } from '@/ui/paper/html';

import { mapDocument } from './mapDocument';
import { isPoint, type MapPin, type MapPoint, pagePins } from './mapPin';

export interface MapView {
  readonly lat: number;
  readonly lng: number;
  readonly zoom: number;
}

export interface MapPageOptions {
  readonly pins: readonly MapPin[];
  /** A route, drawn when it has more than one point. */
  readonly path?: readonly MapPoint[];
  /** Joins the first two points by a dashed line. */
  readonly line?: boolean;
  readonly interactive?: boolean;
  /** Shown when there is nothing to fit. */
  readonly fallback?: MapView;
}

const BAGHDAD: MapView = { lat: 33.3152, lng: 44.3661, zoom: 11 };

const STYLE = `
.pin{display:flex;align-items:center;justify-content:center;box-sizing:border-box;width:26px;height:26px;border:3px solid #fff;
  border-radius:50%;box-shadow:0 2px 6px rgba(0,0,0,.35);color:#fff;font:bold 12px/1 sans-serif}
.pin.big{width:32px;height:32px;font-size:13px}`;

const START = `
  const { pins, path, line, interactive, fallback } = DATA;
  const map = L.map('map', {
    zoomControl: interactive, dragging: interactive, doubleClickZoom: interactive, touchZoom: interactive,
    scrollWheelZoom: false, attributionControl: true,
  });
  addTiles(map);
  const points = [];
  if (path) {
    L.polyline(path, { color: '#A8030E', weight: 4, opacity: 0.75 }).addTo(map);
    points.push(...path);
  }
  const disc = ({ lat, lng, label, hover, color, kind }) => {
    const big = kind === 'start' || kind === 'end';
    const size = big ? 32 : 26;
    const fill = /^#[0-9a-f]{3,8}$/i.test(color) ? color : '#E30613';
    const html = '<div class="pin' + (big ? ' big' : '') + '" style="background:' + fill + '">' + label + '</div>';
    const icon = L.divIcon({ html, className: '', iconSize: [size, size], iconAnchor: [size / 2, size / 2] });
    return L.marker([lat, lng], { icon, title: hover, zIndexOffset: big ? 1000 : 500 });
  };
  const dot = ({ lat, lng, color }) =>
    L.circleMarker([lat, lng], { radius: 9, color: '#fff', weight: 3, fillColor: color, fillOpacity: 1 });
  for (const pin of pins) {
    const marker = (pin.label ? disc(pin) : dot(pin)).bindTooltip(pin.title).addTo(map);
    points.push([pin.lat, pin.lng]);
    if (interactive) marker.on('click', () => post({ type: 'select', id: pin.id }));
  }
  if (line && points.length > 1) {
    L.polyline(points.slice(0, 2), { color: '#A8030E', weight: 2, dashArray: '5 5' }).addTo(map);
  }
  if (points.length > 1) map.fitBounds(points, { padding: [28, 28], maxZoom: 16 });
  else if (points.length === 1) map.setView(points[0], 15);
  else map.setView([fallback.lat, fallback.lng], fallback.zoom);
  post({ type: 'ready' });`;

/** A map of pins, with a route if there is one. It tells of a tapped pin, and never changes by itself. */
export function mapPageHtml(options: MapPageOptions): string {
  const { pins, path = [], line = false, interactive = false, fallback = BAGHDAD } = options;
  const route = path.filter(isPoint);
  const data = { pins: pagePins(pins), path: route.length > 1 ? route : null, line, interactive, fallback };
  return mapDocument({ style: STYLE, start: `\n  const DATA = ${scriptJson(data)};${START}` });
}
