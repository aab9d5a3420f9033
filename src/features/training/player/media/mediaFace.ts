import { tokens } from '@/ui/theme/tokens';

import { stopsOf } from '../../kit/stopsOf';

/** Behind a video, and in the place of media that cannot be shown. */
export const MEDIA_FACE = stopsOf(tokens.tileGradient.sky[0], tokens.tileGradient.trust[1]);
