import { expect, test } from 'vitest';

import { clampT, doubleTapped, MAX, pinched, settled, type Zoom } from './zoom';

const HOME: Zoom = { scale: 1, tx: 0, ty: 0 };
/** Where a point of the picture is drawn, both counted from the middle of the stage. */
const drawn = ({ scale, tx, ty }: Zoom, x: number, y: number) => [x * scale + tx, y * scale + ty];

test('what lies under the fingers stays under them', () => {
  const at = { x: 90, y: -40 };
  const near = pinched(HOME, 2, at);
  expect(drawn(near, 90, -40)).toEqual([90, -40]);
  const nearer = pinched(near, 1.5, { x: 0, y: 0 });
  expect([nearer.scale, ...drawn(nearer, 45, -20)]).toEqual([3, 0, 0]);
  expect([pinched(HOME, 99, at).scale, pinched(near, 0.01, at).scale]).toEqual([MAX, 1]);
});

test('no edge comes inside the stage', () => {
  expect([clampT(500, 300, 2), clampT(-500, 300, 2), clampT(20, 300, 2), clampT(20, 300, 1)]).toEqual([
    150, -150, 20, 0,
  ]);
  expect(settled({ scale: 2, tx: 400, ty: -10 }, 300, 600)).toEqual({ scale: 2, tx: 150, ty: -10 });
  expect(settled({ scale: 1.005, tx: 3, ty: 3 }, 300, 600)).toEqual(HOME);
});

test('a double tap goes near, and back', () => {
  const near = doubleTapped(1, { x: 40, y: 0 }, 300, 600);
  expect([near.scale, ...drawn(near, 40, 0)]).toEqual([2.5, 40, 0]);
  expect(doubleTapped(1, { x: 150, y: 300 }, 300, 600)).toEqual({ scale: 2.5, tx: -225, ty: -450 });
  expect(doubleTapped(2.5, { x: 40, y: 0 }, 300, 600)).toEqual(HOME);
});
