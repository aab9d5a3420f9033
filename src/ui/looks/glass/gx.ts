/** The colours and shapes of the glass look. It has a palette of its own, beside the tokens of the rest of the app. */
export const GX = {
  red: '#E30613',
  redTop: '#F02230',
  redDeep: '#C00511',
  sky: '#5DA8C9',
  trust: '#1F6E8C',
  beige: '#C9B79C',
  green: '#2E9E6B',
  amber: '#D89A2B',
  label: '#1C1C1E',
  label2: 'rgba(60,60,67,0.62)',
  label3: 'rgba(60,60,67,0.38)',
  sep: 'rgba(60,60,67,0.10)',
  glass: 'rgba(255,255,255,0.62)',
  glassSoft: 'rgba(255,255,255,0.42)',
  glassDeep: 'rgba(255,255,255,0.78)',
  glassLine: 'rgba(255,255,255,0.75)',
  glassSoftLine: 'rgba(255,255,255,0.55)',
  glassDark: 'rgba(28,28,32,0.55)',
  glassDarkLine: 'rgba(255,255,255,0.14)',
  tint: {
    red: { bg: 'rgba(227,6,19,0.13)', fg: '#E30613' },
    green: { bg: 'rgba(46,158,107,0.16)', fg: '#1E7A4F' },
    amber: { bg: 'rgba(216,154,43,0.18)', fg: '#9A6B14' },
    blue: { bg: 'rgba(31,110,140,0.14)', fg: '#1F6E8C' },
    ink: { bg: 'rgba(28,28,30,0.80)', fg: '#FFFFFF' },
    gray: { bg: 'rgba(120,120,128,0.14)', fg: 'rgba(60,60,67,0.62)' },
  },
  r: { card: 26, soft: 20, chip: 16, input: 22, cta: 27, dock: 36 },
} as const;

export type TintTone = keyof typeof GX.tint;
