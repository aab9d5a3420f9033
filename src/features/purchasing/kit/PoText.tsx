import type { ComponentProps } from 'react';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { box } from './look';

export type Ink = keyof typeof tokens.textColors;

interface Props extends ComponentProps<typeof Text> {
  ink?: Ink;
  /** Takes the room that is left in its row. */
  grow?: boolean;
}

/** A text in one of the house's inks; nothing when it is empty. */
export function PoText({ ink = 'primary', variant = 'body', grow, style, ...text }: Props) {
  if (!text.children) return null;
  return <Text {...text} variant={variant} style={[{ color: tokens.textColors[ink] }, grow && box.grow, style]} />;
}

/** The small second line. */
export const Meta = (props: Props) => <PoText variant="meta" ink="secondary" {...props} />;
