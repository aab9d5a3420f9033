/*
 * Shows one text as a caption in the secondary style, with padding above and below.
 */
import { Text } from '@/ui/text/Text';

import { look } from './look';

/** A quiet line of explanation. */
export function Hint({ text }: { text: string }) {
  return (
    <Text variant="caption" style={[look.secondary, { paddingVertical: 8 }]}>
      {text}
    </Text>
  );
}
