import { expect, test } from 'vitest';

import { LOGO_VIEWBOX, PEAK_PIECES } from '@/ui/icon/logo';

import { polyline } from './polyline';
import { LOGO_PEAKS, pulsePoints, riseLayout, splashFrame, splashLogoRect } from './splashGeometry';

test('the peaks are drawn where the pulse line passes', () => {
  for (const [i, { from, to, apex }] of LOGO_PEAKS.entries()) {
    const box = PEAK_PIECES[i]?.box;
    expect(box?.x).toBeCloseTo(from, 0);
    expect((box?.x ?? 0) + (box?.w ?? 0)).toBeCloseTo(to, 0);
    expect(box?.y).toBeCloseTo(apex[1], 0);
  }
});

test.each([
  [390, 844, 47],
  [320, 568, 20],
  [800, 1280, 0],
])('in a window of %i × %i the logo takes over from the splash picture and leaves to the top', (width, height, top) => {
  const { splashImage, box, s, dock, lift, greetingTop } = riseLayout({ width, height }, top, 'android');
  expect(splashImage.w).toBe(240);
  expect(splashImage.x + splashImage.w / 2).toBeCloseTo(width / 2, 6);
  expect(splashImage.y + splashImage.h / 2).toBeCloseTo(height / 2, 6);
  expect(dock.dx).toBeCloseTo(0, 6);
  expect(box.y + dock.originY + dock.dy).toBeCloseTo(top + 34, 6);
  expect(dock.k * 642.18 * s).toBeCloseTo(44, 6);
  // the drawing, 32.54 to 348.08, is centred once it is lifted
  expect(box.y + lift + ((32.54 + 348.08) / 2) * s).toBeCloseTo(height / 2, 6);
  expect(greetingTop).toBeGreaterThan(box.y + lift + LOGO_VIEWBOX.h * s);
});

test('the pulse line runs along the baseline with a beat at each peak', () => {
  const rect = splashLogoRect({ width: 390, height: 844 });
  const points = pulsePoints(rect, 3);
  const base = rect.y + LOGO_VIEWBOX.baseline * rect.scale;
  expect(points).toHaveLength(22);
  expect([points[0]?.[0], points[21]?.[0]]).toEqual([0, rect.x + rect.w]);
  expect(points.filter(([, y]) => y === base)).toHaveLength(10);
  expect(points.filter(([, y]) => y > base)).toHaveLength(8);
  expect(points[3]?.[1]).toBeCloseTo(rect.y + 32.54 * rect.scale + 3, 9);
});

test('a line as path text, with its length', () => {
  expect(
    polyline(
      [
        [0, 1],
        [3, 5.005],
        [3, 15.005],
      ].map(([x = 0, y = 0]) => [x, y]),
    ),
  ).toEqual({
    d: 'M0.00 1.00 L3.00 5.00 L3.00 15.01',
    length: Math.hypot(3, 4.005) + 10,
  });
});

test('the start picture is the same red by day and night', () => {
  expect(splashFrame('light')).toEqual({
    backgroundColor: '#D11A29',
    image: 'light',
    width: 240,
    height: 240 / 2.691823899371069,
  });
  expect(splashFrame('dark').backgroundColor).toBe('#D11A29');
});
