/*
 * Draws one set of rules as a titled block of label and value pairs with nothing to press; the
 * keys and texts come ready from readOnlyVM.
 */
import { View } from 'react-native';

import { Block } from '../../kit/Block';
import { Line } from '../../kit/Line';
import type { readOnlyVM } from '../model/readOnlyVM';

export const ReadOnlyBlock = ({ vm }: { vm: ReturnType<typeof readOnlyVM> }) => (
  <Block title={vm.heading}>
    {vm.pairs.map(({ key, label, value }) => (
      <View key={key}>
        <Line text={label} variant="caption" ink="tertiary" />
        <Line text={value} variant="body" ink="primary" />
      </View>
    ))}
  </Block>
);
