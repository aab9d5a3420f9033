import { logoSvg } from '@/ui/icon/logo';
import { tokens } from '@/ui/theme/tokens';

/** The product logo on a white or pale paper. */
export const TARVO_LOGO_SVG = logoSvg(tokens.brand.red, tokens.textColors.primary);
