import { View } from 'react-native';

import { REPORT_COLORS } from '../../kit/palette';

interface Props {
  /** How much of it is filled, in percent, from where reading starts. */
  pct: number;
  color: string;
  height: number;
}

export const AnswerBar = ({ pct, color, height }: Props) => (
  <View style={{ height, overflow: 'hidden', borderRadius: height, backgroundColor: REPORT_COLORS.track }}>
    <View style={{ height, width: `${pct}%`, borderRadius: height, backgroundColor: color }} />
  </View>
);
