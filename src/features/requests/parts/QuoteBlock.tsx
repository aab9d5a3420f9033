import { StyleSheet, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { quoteBlockVM } from '../model/leaveFormVM';
import { Approvers } from './Approvers';

interface Props {
  ctx: ViewContext;
  block: ReturnType<typeof quoteBlockVM>;
}

/** What the leave costs, and who will decide on it. */
export function QuoteBlock({ ctx, block: { route, facts } }: Props) {
  const costs = facts
    ? [facts.calc, facts.unpaidNote, ...facts.parts, facts.partsNote, facts.signedPaper].filter((line) => line !== null)
    : [];
  return (
    <>
      {costs.length > 0 && (
        <View accessibilityLiveRegion="polite" style={styles.lines}>
          {costs.map((line, at) => (
            <Text key={line} variant={at === 0 ? 'label' : 'meta'} style={at === 0 ? styles.main : styles.note}>
              {line}
            </Text>
          ))}
        </View>
      )}
      {route && (
        <Approvers
          label={ctx.t('services.who_approves')}
          nodes={route.nodes}
          notes={[route.waiting, route.pendingNote, ...route.notes]}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  lines: { gap: 4, paddingHorizontal: 2 },
  main: { color: tokens.textColors.blueInk },
  note: { color: tokens.textColors.secondary },
});
