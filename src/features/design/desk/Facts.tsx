import { View } from 'react-native';

import { Text } from '@/ui/text/Text';

import { Caption } from './Caption';
import type { Fact } from './requestTexts';

/** Two to a line; a long one has the line to itself. */
export const Facts = ({ facts }: { readonly facts: readonly Fact[] }) =>
  facts.length > 0 && (
    <View style={{ flexDirection: 'row', flexWrap: 'wrap', rowGap: 10 }}>
      {facts.map(({ label, value }) => (
        <View key={`${label}:${value}`} style={{ width: value.length > 28 ? '100%' : '50%', paddingEnd: 8 }}>
          <Caption text={label} ink="tertiary" />
          <Text variant="label" weight="semibold">
            {value}
          </Text>
        </View>
      ))}
    </View>
  );
