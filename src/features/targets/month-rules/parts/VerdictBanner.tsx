/*
 * Paints a title and an optional body on a box in the colours of the verdict's tone, read as one
 * element.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';

import { BAND } from '../../kpi/band';
import type { MonthScreenView } from '../model/monthScreenVM';

/** What the employee's own month comes to. */
export function VerdictBanner({ tone, title, body }: NonNullable<MonthScreenView['verdict']>) {
  const { fill, ink } = BAND[tone];
  // An empty body is filtered out before the join, so the label is then the title alone, without a
  // trailing separator.
  return (
    <View
      accessible
      accessibilityLabel={[title, body].filter(Boolean).join('. ')}
      style={[styles.box, { backgroundColor: fill }]}
    >
      <Text variant="sheetTitle" style={{ color: ink }}>
        {title}
      </Text>
      {body ? (
        <Text variant="body" style={{ color: ink }}>
          {body}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({ box: { gap: 4, padding: 16, borderRadius: 22 } });
