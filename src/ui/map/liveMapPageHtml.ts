import { scriptJson } from '@/ui/paper/html';

import { mapDocument } from './mapDocument';
import type { MapView } from './mapPageHtml';

const STYLE = `
.me,.me::before{border-radius:50%;background:#1A73E8}
.me{box-sizing:border-box;width:18px;height:18px;border:3px solid #fff;box-shadow:0 1px 4px rgba(0,0,0,.4)}
.me::before{content:'';position:absolute;inset:-9px;z-index:-1;opacity:.35;animation:pulse 1.6s ease-out infinite}
@keyframes pulse{from{transform:scale(.4);opacity:.9}to{transform:scale(1.3);opacity:0}}
@media (prefers-reduced-motion:reduce){.me::before{animation:none;opacity:.25;transform:scale(.8)}}`;

const START = `
  const map = L.map('map', { preferCanvas: true, zoomControl: false, attributionControl: true });
  map.setView([VIEW.lat, VIEW.lng], VIEW.zoom);
  addTiles(map);

  const layer = L.layerGroup().addTo(map);
  const known = new Map();
  const lookOf = ({ color, selected }) => ({
    radius: selected ? 12 : 8, color: '#fff', weight: selected ? 4 : 2, fillColor: color, fillOpacity: 1,
  });
  const add = (pin) => {
    const marker = L.circleMarker([pin.lat, pin.lng], { ...lookOf(pin), bubblingMouseEvents: false });
    marker.bindTooltip(pin.title).addTo(layer).on('click', () => post({ type: 'select', id: pin.id }));
    return marker;
  };
  window.tarvoSetPins = (pins) => {
    const wanted = new Set();
    for (const pin of pins) {
      wanted.add(pin.id);
      const key = pin.color + '|' + (pin.selected ? 1 : 0);
      const before = known.get(pin.id);
      const marker = before ? before.marker : add(pin);
      if (before && before.key !== key) {
        marker.setStyle(lookOf(pin)).setRadius(lookOf(pin).radius);
        if (pin.selected) marker.bringToFront();
      }
      if (before && (before.pin.lat !== pin.lat || before.pin.lng !== pin.lng)) marker.setLatLng([pin.lat, pin.lng]);
      if (before && before.pin.title !== pin.title) marker.setTooltipContent(pin.title);
      known.set(pin.id, { marker, key, pin });
    }
    for (const [id, { marker }] of known) {
      if (wanted.has(id)) continue;
      layer.removeLayer(marker);
      known.delete(id);
    }
  };

  // above the pins, so touches have to go through: a layer's canvas covers the whole map
  for (const [name, zIndex] of [['accuracy', 640], ['me', 650]]) {
    Object.assign(map.createPane(name).style, { zIndex, pointerEvents: 'none' });
  }
  let me = null;
  let circle = null;
  window.tarvoSetUser = (lat, lng, accuracy) => {
    const place = [lat, lng];
    const icon = () => L.divIcon({ html: '<div class="me"></div>', className: '', iconSize: [18, 18], iconAnchor: [9, 9] });
    if (me) me.setLatLng(place);
    else me = L.marker(place, { pane: 'me', icon: icon(), interactive: false, keyboard: false, zIndexOffset: 1000 }).addTo(map);
    if (accuracy === null) {
      if (circle) circle.remove();
      circle = null;
    } else if (circle) circle.setLatLng(place).setRadius(accuracy);
    else {
      circle = L.circle(place, {
        pane: 'accuracy', radius: accuracy, color: '#1A73E8', weight: 1, opacity: 0.4, fillColor: '#1A73E8', fillOpacity: 0.12,
        interactive: false,
      }).addTo(map);
    }
  };

  window.tarvoFlyTo = (lat, lng, zoom) => map.flyTo([lat, lng], zoom, { duration: 0.6 });

  const postRegion = () => {
    const bounds = map.getBounds();
    const { lat, lng } = map.getCenter();
    post({
      type: 'region', latitude: lat, longitude: lng,
      latitudeDelta: Math.abs(bounds.getNorth() - bounds.getSouth()),
      longitudeDelta: Math.abs(bounds.getEast() - bounds.getWest()),
    });
  };
  map.on('moveend', postRegion);
  map.on('click', () => post({ type: 'tap' }));
  post({ type: 'ready' });
  postRegion();`;

/** A map whose pins, view and own position the app moves while it is shown, with the scripts of `liveMapScripts`. */
export const liveMapPageHtml = (start: MapView): string =>
  mapDocument({ style: STYLE, start: `\n  const VIEW = ${scriptJson(start)};${START}` });
