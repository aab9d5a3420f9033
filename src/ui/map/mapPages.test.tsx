// @ts-expect-error it has no types, and nobody but this test calls it
import * as untyped from 'leaflet';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { liveMapPageHtml } from './liveMapPageHtml';
import { liveSetPinsScript, liveSetUserScript, zoomForDelta } from './liveMapScripts';
import { mapPageHtml, type MapPageOptions } from './mapPageHtml';
import type { MapPin } from './mapPin';
import { parseLiveMapMessage } from './parseLiveMapMessage';

interface Place {
  readonly lat: number;
  readonly lng: number;
}
interface Marker {
  setStyle(look: object): unknown;
  bringToFront(): unknown;
  fire(event: string): unknown;
  getRadius(): number;
  getLatLng(): Place;
  getTooltip(): { getContent(): string } | undefined;
}
interface PageMap {
  getCenter(): Place;
  getZoom(): number;
  hasLayer(layer: Marker): boolean;
  fire(event: string): unknown;
}
const leaflet = untyped as {
  readonly map: (id: string) => PageMap;
  readonly circleMarker: (place: Place) => Marker;
  readonly circle: (place: Place) => Marker;
};

const posted: string[] = [];
const L = {
  ...leaflet,
  map: vi.fn(leaflet.map),
  circleMarker: vi.fn(leaflet.circleMarker),
  circle: vi.fn(leaflet.circle),
};
const PEN: object = new Proxy(() => PEN, { get: () => PEN, set: () => true });

/** Runs a page's script on the real library. */
function run(html: string): PageMap {
  const [, body = '', script = ''] = /<body>([^]*)<script>([^]*)<\/script>/.exec(html) ?? [];
  document.body.innerHTML = body;
  window.eval(script);
  return L.map.mock.results.at(-1)?.value as PageMap;
}
const messages = () => posted.map(parseLiveMapMessage);

beforeEach(() => {
  posted.length = 0;
  vi.clearAllMocks();
  vi.stubGlobal('L', L);
  vi.stubGlobal('ReactNativeWebView', { postMessage: (text: string) => posted.push(text) });
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(PEN as never);
});
afterEach(() => {
  document.body.replaceChildren();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

const pin = (id: string, more: Partial<MapPin> = {}): MapPin => ({
  id,
  lat: 33.3,
  lng: 44.4,
  title: id,
  color: '#1F6E8C',
  ...more,
});

test.each<[string, MapPageOptions, [number, number, number]]>([
  ['nothing to show', { pins: [] }, [33.3152, 44.3661, 11]],
  ['a path of one point', { pins: [], path: [[30, 47]] }, [33.3152, 44.3661, 11]],
  ['one pin', { pins: [pin('a')] }, [33.3, 44.4, 15]],
  ['one pin that has a place', { pins: [pin('a'), pin('b', { lat: Number.NaN })] }, [33.3, 44.4, 15]],
  ['pins close together', { pins: [pin('a'), pin('b')], line: true }, [33.3, 44.4, 16]],
])('%s', (_, options, [lat, lng, zoom]) => {
  const map = run(mapPageHtml(options));
  expect([map.getCenter().lat, map.getCenter().lng, map.getZoom()]).toEqual([
    expect.closeTo(lat),
    expect.closeTo(lng),
    zoom,
  ]);
  expect(messages()).toEqual([{ type: 'ready' }]);
});

test('what a pin is called stays a text', () => {
  const title = `</script><img src=x onerror="alert('1')">`;
  const disc = { title, label: '<b>1', color: 'red', kind: 'start' } as const;
  run(mapPageHtml({ pins: [pin('a', disc)], interactive: true }));
  const marker = document.querySelector<HTMLElement>('.leaflet-marker-icon');
  expect([marker?.title, marker?.textContent]).toEqual([title, '<b>1']);
  expect(marker?.innerHTML).toContain('background:#E30613');
  marker?.dispatchEvent(new MouseEvent('mouseover', { bubbles: true }));
  expect(document.querySelector('.leaflet-tooltip')?.textContent).toBe(title);
  expect(document.querySelector('img[src=x]')).toBeNull();
});

test('only a map that may be touched tells of taps', () => {
  for (const interactive of [false, true]) {
    run(mapPageHtml({ pins: [pin('a', { label: '1' })], interactive }));
    document.querySelector('.leaflet-marker-icon')?.dispatchEvent(new MouseEvent('click', { bubbles: true }));
  }
  expect(messages()).toEqual([{ type: 'ready' }, { type: 'ready' }, { type: 'select', id: 'a' }]);
});

test('without its library a page says so', () => {
  vi.stubGlobal('L', undefined);
  run(liveMapPageHtml({ lat: 33, lng: 44, zoom: 12 }));
  window.eval(liveSetPinsScript([pin('a')]));
  expect(messages()).toEqual([{ type: 'error' }]);
});

test('a live map changes only what has changed', () => {
  const map = run(liveMapPageHtml({ lat: 33.3, lng: 44.4, zoom: 12 }));
  expect(messages()).toMatchObject([{ type: 'ready' }, { type: 'region', longitude: 44.4 }]);
  const show = (...pins: MapPin[]) => window.eval(liveSetPinsScript(pins));
  show(pin('a'), pin('b'), pin('nowhere', { lng: Number.NaN }));
  const [a, b] = L.circleMarker.mock.results.map(({ value }) => value as Marker);
  if (!a || !b) throw new Error('There are no pins');
  const restyled = vi.spyOn(a, 'setStyle');
  const raised = vi.spyOn(a, 'bringToFront');

  show(pin('a'), pin('b'));
  expect(restyled).not.toHaveBeenCalled();
  show(pin('a', { selected: true, lat: 33.4, title: '<i>' }));
  expect(L.circleMarker).toHaveBeenCalledTimes(2);
  expect([map.hasLayer(a), map.hasLayer(b), raised.mock.calls.length, a.getRadius()]).toEqual([true, false, 1, 12]);
  expect([a.getLatLng().lat, a.getTooltip()?.getContent()]).toEqual([33.4, '&lt;i&gt;']);

  posted.length = 0;
  a.fire('click');
  map.fire('click');
  expect(messages()).toEqual([{ type: 'select', id: 'a' }, { type: 'tap' }]);
});

test('the own position has a circle only while it is known how exact it is', () => {
  const map = run(liveMapPageHtml({ lat: 33.3, lng: 44.4, zoom: 12 }));
  const circles = () => L.circle.mock.results.filter(({ value }) => map.hasLayer(value as Marker)).length;
  const seen = [80, 40, 0, 40, -5, 40, Number.NaN, 40, null].map((accuracy) => {
    window.eval(liveSetUserScript(33.3, 44.4, accuracy));
    return circles();
  });
  expect(seen).toEqual([1, 1, 0, 1, 0, 1, 0, 1, 0]);
  expect(document.querySelectorAll('.me')).toHaveLength(1);
});

test('the zoom for a span', () => expect([360, 0.01, 0].map(zoomForDelta)).toEqual([3, 15, 18]));

test.each([
  ['{"type":"region","latitude":33.3,"longitude":44.4,"latitudeDelta":0.1}', null],
  ['{"type":"region","latitude":1,"longitude":2,"latitudeDelta":3,"longitudeDelta":null}', null],
  ['{"type":"select","id":7}', null],
  ['{"type":"tap","x":1}', { type: 'tap' }],
  ['{"type":"other"}', null],
  ['null', null],
  ['{', null],
])('the page says %s', (text, message) => expect(parseLiveMapMessage(text)).toEqual(message));
