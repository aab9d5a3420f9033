import { Children, type ReactNode } from 'react';
import { View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { PulseCard } from '@/ui/list/PulseCard';
import { Halo, type HaloTone } from '@/ui/page/Halo';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  icon: IconName;
  tone?: HaloTone;
  title?: string | null;
  body?: string | null;
  /** A quiet last line. */
  note?: string | null;
  /** The actions, one below the other. */
  children?: ReactNode;
}

const { primary, secondary } = tokens.textColors;

/** What a screen says in place of its content: nothing here yet, an error, a result. */
export function StateCard({ icon, tone, title, body, note, children }: Props) {
  const actions = Children.toArray(children);
  return (
    <PulseCard style={{ paddingVertical: 30, paddingHorizontal: 22 }}>
      <Halo icon={icon} tone={tone} />
      {title ? (
        <Text
          variant="stateTitle"
          accessibilityRole="header"
          style={{ color: primary, textAlign: 'center', marginTop: 16 }}
        >
          {title}
        </Text>
      ) : null}
      {body ? (
        <Text
          variant="para"
          style={{ color: secondary, textAlign: 'center', alignSelf: 'center', maxWidth: 280, marginTop: 8 }}
        >
          {body}
        </Text>
      ) : null}
      {actions.length > 0 && <View style={{ gap: 10, marginTop: 22 }}>{actions}</View>}
      {note ? (
        <Text variant="note" style={{ color: secondary, textAlign: 'center', marginTop: 14 }}>
          {note}
        </Text>
      ) : null}
    </PulseCard>
  );
}
