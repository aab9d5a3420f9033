import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

import { Card } from '@/ui/list/Card';
import { Text } from '@/ui/text/Text';

type Props = PropsWithChildren<{ readonly gap?: number }>;

/** Things below each other. */
export const Block = ({ gap = 16, children }: Props) => <View style={{ gap }}>{children}</View>;

/** The same on a card. */
export const Panel = ({ gap = 10, children }: Props) => (
  <Card>
    <View style={{ gap, padding: 14 }}>{children}</View>
  </Card>
);

/** Things beside each other; `wrap` goes on in the next line. */
export const Line = ({ gap = 10, wrap = false, children }: Props & { readonly wrap?: boolean }) => (
  <View
    style={{
      flexDirection: 'row',
      alignItems: 'center',
      columnGap: gap,
      rowGap: 6,
      flexWrap: wrap ? 'wrap' : 'nowrap',
    }}
  >
    {children}
  </View>
);

/** Takes the room that is left in a `Line`. */
export const Rest = ({ gap = 2, children }: Props) => <View style={{ flex: 1, gap }}>{children}</View>;

export const Titled = ({ title, children }: PropsWithChildren<{ readonly title: string }>) => (
  <View style={{ gap: 8 }}>
    <Text variant="heading" accessibilityRole="header">
      {title}
    </Text>
    {children}
  </View>
);
