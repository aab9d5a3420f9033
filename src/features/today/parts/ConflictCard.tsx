import { View } from 'react-native';

import { Tile } from '@/ui/list/Tile';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { ProblemCard } from '../model/problem';
import { Shell, problemLine } from './Shell';
import { TextButton } from './TextButton';

interface Props {
  vm: ProblemCard;
  onOk: () => void;
  onView?: () => void;
}

/** Says that somebody else was faster. */
export function ConflictCard({ vm: { body, primary, secondary }, onOk, onView }: Props) {
  return (
    <Shell kind="conflict">
      <View style={problemLine.line}>
        <Tile tone="amber" icon="alert" />
        <Text variant="body" style={[problemLine.words, { color: tokens.textColors.primary }]}>
          {body}
        </Text>
      </View>
      <View style={problemLine.actions}>
        {secondary && onView && <TextButton tone="red" label={secondary.label} onPress={onView} />}
        {primary && <TextButton tone="primary" label={primary.label} onPress={onOk} />}
      </View>
    </Shell>
  );
}
