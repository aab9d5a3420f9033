import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { ChangeMark } from '../model/changeMark';

const { textColors } = tokens;
const INK = { up: textColors.successInk, down: textColors.redInk, flat: textColors.secondary } as const;

export const Delta = ({ d }: { d: ChangeMark | null | undefined }) =>
  d ? (
    <Text variant="micro" weight="bold" numberOfLines={1} style={{ color: INK[d.tone] }}>
      {d.text}
    </Text>
  ) : null;
