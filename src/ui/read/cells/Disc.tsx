import { View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Figure } from '@/ui/text/Figure';
import { hidden } from '@/ui/theme/hidden';

interface Props {
  /** A rank, or the initials of a name. Empty for a group that has no leader. */
  text: string | number;
  size: number;
  fill: string;
  ink: string;
}

/** The round badge at the start of a row. */
export function Disc({ text, size, fill, ink }: Props) {
  return (
    <View
      {...hidden()}
      style={{
        width: size,
        height: size,
        flexShrink: 0,
        alignItems: 'center',
        justifyContent: 'center',
        borderRadius: size / 2,
        backgroundColor: fill,
      }}
    >
      {text === '' ? (
        <LeaveIcon name="users" size={18} color={ink} />
      ) : (
        <Figure fixed size={Math.min(15, Math.round(size * 0.46))} color={ink}>
          {text}
        </Figure>
      )}
    </View>
  );
}
