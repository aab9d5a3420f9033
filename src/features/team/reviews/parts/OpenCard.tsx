import { View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { tokens } from '@/ui/theme/tokens';

import { Block } from '../../kit/Block';
import { layout } from '../../kit/layout';
import { LimitedText } from '../../kit/LimitedText';
import { Line } from '../../kit/Line';
import { OPEN_MAX } from '../data/reviewDraft';

interface Props {
  label: string;
  explain: string;
  hint: string | null;
  value: string;
  onChange: (text: string) => void;
}

/** A question that is answered in words. */
export function OpenCard({ explain, hint, ...field }: Props) {
  const t = useT();
  return (
    <Block title={field.label} explain={explain}>
      <LimitedText {...field} placeholder={t('review360.open_placeholder')} max={OPEN_MAX} />
      {hint && (
        <View style={{ flexDirection: 'row', gap: 8 }}>
          <PulseIcon name="lock" size={16} color={tokens.textColors.secondary} />
          <Line text={hint} variant="caption" style={layout.grow} />
        </View>
      )}
    </Block>
  );
}
