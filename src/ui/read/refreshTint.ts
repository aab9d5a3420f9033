import { tokens } from '@/ui/theme/tokens';

/** The colour of every pull-to-refresh spinner on read screens. */
export const REFRESH_TINT = tokens.brand.trust;
