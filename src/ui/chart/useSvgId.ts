import { useId } from 'react';

/** The name of a pattern or a gradient. The browser looks for it in the whole page, so each drawing has one of its own. */
export const useSvgId = (letter: string): string => letter + useId().replaceAll(/[^A-Za-z0-9]/g, '');
