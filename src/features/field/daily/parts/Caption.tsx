import type { ComponentProps } from 'react';

import { Text } from '@/ui/text/Text';

import { look } from './look';

/** A small grey line; nothing without a text. */
export const Caption = ({ children, style, ...rest }: ComponentProps<typeof Text>) =>
  children ? (
    <Text variant="caption" style={[look.soft, style]} {...rest}>
      {children}
    </Text>
  ) : null;
