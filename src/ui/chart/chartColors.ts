import { tokens } from '@/ui/theme/tokens';

const { textColors, tone, brand, control, surfaces } = tokens;

/** Two stops of a gradient; the second is also the flat colour. */
export type ColorPair = readonly [string, string];
/** How a figure stands against its target. */
export type PaceTone = 'green' | 'amber' | 'red';

const RED: ColorPair = ['#F0525C', '#C4050F'];

/** Now and before side by side, or the delivered and the cancelled part of an order. */
export const PAIR = { now: '#1F6E8C', prev: 'rgba(23,24,27,0.16)', cancelled: '#E9A3A3' } as const;

export const SKU_FILL = { on: brand.blueMid, behind: brand.amberBehind, done: control.on } as const;
export const METER_FILL: Readonly<Record<PaceTone, string>> = {
  green: tone.green.fg,
  amber: tone.amber.fg,
  red: tone.red.fg,
};
export const METER_INK: Readonly<Record<PaceTone, string>> = {
  green: textColors.successInk,
  amber: textColors.warningInk,
  red: textColors.redInk,
};

/** A good change, and a bad one. */
export const CHANGE_INK = { up: textColors.successInk, down: textColors.redInk } as const;

/** A pharmacy that orders, one that has gone quiet, one that has stopped. */
export const STATUS_FILL = { active: '#2F7D5B', quiet: '#D39A2C', stopped: '#C4050F' } as const;
export type PharmacyStatus = keyof typeof STATUS_FILL;

export const GAUGE = {
  trust: ['#5FA9C6', surfaces.trust],
  amber: ['#E0AC55', '#B2690A'],
  red: RED,
} as const satisfies Readonly<Record<string, ColorPair>>;

/** What the stock of a product is made of. */
export const SPLIT_FILL = { sellable: '#1F6E8C', analysis: '#6B4E96', soon: '#D39A2C', expired: '#C4050F' } as const;
export type StockKey = keyof typeof SPLIT_FILL;

export interface TileLook {
  readonly bg: string;
  readonly grad: ColorPair;
}
export const TILE_TONES = {
  green: { bg: '#EAF4EE', grad: ['#3C9A6B', '#1B6443'] },
  amber: { bg: '#FAF1DF', grad: ['#CF9534', '#8F5A0A'] },
  blue: { bg: '#E6F0F4', grad: ['#4C9BBB', '#17566E'] },
  stone: { bg: '#F2ECE2', grad: ['#A08A68', '#5F4F38'] },
} as const satisfies Readonly<Record<string, TileLook>>;
export type TileToneName = keyof typeof TILE_TONES;

/** Batches by the months that are left until they expire. */
export const BAND_CHIP = {
  '12+': { bg: surfaces.successFill, ink: textColors.successInk },
  '6-12': { bg: surfaces.infoFill, ink: textColors.blueInk },
  '<6': { bg: surfaces.warningFill, ink: textColors.warningInk },
  expired: { bg: surfaces.dangerFill, ink: textColors.dangerInk },
  analysis: { bg: '#EFE9F6', ink: '#56397F' },
} as const;
