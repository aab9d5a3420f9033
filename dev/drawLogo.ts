// `npx tsx dev/drawLogo.ts`: draws the pictures in `assets/` from the logo's paths. Run it after a change of the logo.
import { mkdirSync, writeFileSync } from 'node:fs';
import path from 'node:path';

import { chromium } from 'playwright-core';

import { SPLASH_GEOMETRY, SPLASH_SYMBOL_VIEW } from '../src/shell/launch/splashGeometry';
import { DOT_PIECES, GROUND_BARS, PEAK_PIECES, SYMBOL_PATH } from '../src/ui/icon/logo';

const ASSETS = path.join(import.meta.dirname, '../assets');

interface Picture {
  width: number;
  height: number;
  /** What of the drawing it shows. */
  view: { x: number; y: number; w: number; h: number };
  d: string;
  background?: string;
}

/** Icons are small and nearly square: one person and one peak are enough. */
const ICON = [...GROUND_BARS.slice(1, 4), ...PEAK_PIECES.slice(1, 3).map(({ d }) => d), DOT_PIECES[0]?.d].join('');
const ICON_BOX = { x: 107, y: 32.5, w: 327.2, h: 188.7 };

/** A square around the icon in which it takes `share` of the width. */
function iconAt(share: number): Picture['view'] {
  const side = ICON_BOX.w / share;
  const middle = { x: ICON_BOX.x + ICON_BOX.w / 2, y: ICON_BOX.y + ICON_BOX.h / 2 };
  return { x: middle.x - side / 2, y: middle.y - side / 2, w: side, h: side };
}

const { cx, cy, w } = SPLASH_SYMBOL_VIEW;
const h = w / SPLASH_GEOMETRY.imageAspect;

const PICTURES: Readonly<Record<string, Picture>> = {
  'splash.png': { width: 1284, height: 477, view: { x: cx - w / 2, y: cy - h / 2, w, h }, d: SYMBOL_PATH },
  // phones cut the icon to a shape of their own: only the middle 61% is sure to stay
  'icon-foreground.png': { width: 1024, height: 1024, view: iconAt(0.5), d: ICON },
  'notification.png': { width: 96, height: 96, view: iconAt(0.96), d: ICON },
  'favicon.png': { width: 192, height: 192, view: iconAt(0.74), d: ICON, background: '#E30613' },
};

function svg({ width, height, view, d, background }: Picture): string {
  const { x, y, w: across, h: down } = view;
  const ground = background
    ? `<rect x="${x}" y="${y}" width="${across}" height="${down}" rx="${across * 0.22}" fill="${background}"/>`
    : '';
  return [
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${x} ${y} ${across} ${down}"`,
    ` style="display:block">${ground}<path fill="#FFFFFF" d="${d}"/></svg>`,
  ].join('');
}

async function drawAll(): Promise<void> {
  const browser = await chromium.launch({ executablePath: process.env['CHROMIUM'] ?? '/usr/bin/chromium' });
  const page = await browser.newPage();
  mkdirSync(ASSETS, { recursive: true });
  for (const [name, picture] of Object.entries(PICTURES)) {
    await page.setViewportSize({ width: picture.width, height: picture.height });
    await page.setContent(`<body style="margin:0">${svg(picture)}`);
    writeFileSync(path.join(ASSETS, name), await page.screenshot({ omitBackground: true }));
  }
  await browser.close();
}

void drawAll();
