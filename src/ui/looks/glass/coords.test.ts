import { expect, test } from 'vitest';

import { insideIraq, isLatLng, parseCoordsInput } from './coords';

const HERE = { lat: 33.3152, lng: 44.3661 };
const MAPS = 'https://www.google.com/maps';

test.each([
  ['33.3152, 44.3661', HERE],
  ['  33.3152 44.3661 ', HERE],
  ['(33.3152,44.3661)', HERE],
  ['44.3661, 33.3152', HERE],
  ['٣٣٫٣١٥٢، ٤٤٫٣٦٦١', HERE],
  ['۳۳٫۳۱۵۲، ۴۴٫۳۶۶۱', HERE],
  ['33.3152%2C%2044.3661', HERE],
  ["33°30' N 44°15' E", { lat: 33.5, lng: 44.25 }],
  ["44°15' E 33°30' N", { lat: 33.5, lng: 44.25 }],
  ["N33°30' E44°15'", { lat: 33.5, lng: 44.25 }],
  ['33°30’; 44°15’', { lat: 33.5, lng: 44.25 }],
  ['33° N, 44° E', { lat: 33, lng: 44 }],
  [`${MAPS}/place/X/@33.30,44.40,15z/data=!3d33.31!4d44.36`, { lat: 33.31, lng: 44.36 }],
  [`${MAPS}/@33.30,44.40,15z`, { lat: 33.3, lng: 44.4 }],
  [`${MAPS}?q=33.3,+44.4`, { lat: 33.3, lng: 44.4 }],
  [`${MAPS}/search/33.3,+44.4`, { lat: 33.3, lng: 44.4 }],
  [`maps.google.com/?ll=33.3,44.4`, { lat: 33.3, lng: 44.4 }],
])('%s is a place', (text, place) => expect(parseCoordsInput(text)).toEqual(place));

test.each(['33°30′55″ N 44°21′58″ E', `33°30'55''N, 44°21'58"E`])('%s is a place, to the second', (text) => {
  const result = parseCoordsInput(text);
  expect(isLatLng(result) && [result.lat.toFixed(4), result.lng.toFixed(4)]).toEqual(['33.5153', '44.3661']);
});

test.each([
  ['', 'empty'],
  ['   ', 'empty'],
  [null, 'empty'],
  ['%20', 'empty'],
  ['https://maps.app.goo.gl/AbC?x=33.3,44.4', 'short_link'],
  ['GOO.GL/maps/xyz', 'short_link'],
  ['33.3; 44.4', 'not_found'],
  ['33.5° N, 44.4° E', 'not_found'],
  ["33º30' 44º15'", 'not_found'],
  ['صيدلية الشفاء', 'not_found'],
  ['100%', 'not_found'],
  [`${MAPS}/@33.30, 44.40,15z`, 'not_found'],
  [`${MAPS}?q=Al+Shifa+Pharmacy`, 'not_found'],
  // a link is never read as a bare pair
  ['www.x.com 33.3, 44.4', 'not_found'],
  ['40.71, -74.00', 'outside'],
  ["33°30' S, 44°15' E", 'outside'],
])('%s gives "%s"', (text, error) => expect(parseCoordsInput(text)).toEqual({ error }));

test('the edges of the country count', () => {
  const places = [
    { lat: 28, lng: 38 },
    { lat: 38.5, lng: 49.5 },
    { lat: 27.99, lng: 44 },
  ];
  expect(places.map(insideIraq)).toEqual([true, true, false]);
});
