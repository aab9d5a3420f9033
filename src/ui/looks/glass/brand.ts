/** The brand's colours by name, for screens of the glass look that set them directly. */
export const Colors = {
  tarvo: {
    red: '#E30613',
    redDim: '#B0050F',
    trustBlue: '#1F6E8C',
    skyBlue: '#5DA8C9',
    softSky: '#B5D3DD',
    warmBeige: '#C9B79C',
    warmBeigeDim: '#A89679',
    charcoal: '#1A1A1A',
    offWhite: '#F7F7F5',
    coolGray: '#E5E7EB',
    hairline: '#ECECE8',
    surface: '#FFFFFF',
    panel: '#F1EFEA',
  },
  green: '#2F7D5B',
  amber: '#C58A1F',
  brand: {
    50: '#FEF2F2',
    100: '#FEE2E2',
    200: '#FECACA',
    300: '#FCA5A5',
    400: '#F87171',
    500: '#E30613',
    600: '#B0050F',
    700: '#920510',
    800: '#7A0410',
    900: '#5C0715',
  },
  ink: { DEFAULT: '#1A1A1A', muted: '#6B6B6B', subtle: '#9A9A9A' },
  surface: { DEFAULT: '#FFFFFF', subtle: '#F7F7F5', muted: '#ECECE8' },
  semantic: { success: '#2F7D5B', warning: '#C58A1F', danger: '#E30613', info: '#1F6E8C' },
  dark: { bg: '#0B0B0C', surface: '#18181A', surfaceMuted: '#262626', ink: '#F7F7F5', inkMuted: '#A3A3A3' },
} as const;

/** For styles that name a face. `Text` with a variant or a weight finds the right one by itself. */
export const Fonts = {
  display: 'Manrope_700Bold',
  displayHeavy: 'Manrope_800ExtraBold',
  displaySemi: 'Manrope_600SemiBold',
  body: 'Inter_400Regular',
  bodyMedium: 'Inter_500Medium',
  bodySemi: 'Inter_600SemiBold',
  bodyBold: 'Inter_700Bold',
  arabicBody: 'IBMPlexSansArabic_400Regular',
  arabicMedium: 'IBMPlexSansArabic_500Medium',
  arabicSemi: 'IBMPlexSansArabic_600SemiBold',
  arabicBold: 'IBMPlexSansArabic_700Bold',
} as const;

export const Radius = { xs: 6, sm: 10, md: 14, lg: 20, xl: 28, pill: 999 } as const;
