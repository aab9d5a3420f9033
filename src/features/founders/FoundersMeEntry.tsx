/*
 * Renders a card with one row, or nothing where `useIsFounder` says no. A press notes the visit
 * first and then opens the founders' home.
 */
import { useRouter } from 'expo-router';
import { View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Card } from '@/ui/list/Card';
import { Row } from '@/ui/list/Row';

import { FOUNDERS_HOME } from './links';
import { useIsFounder } from './useIsFounder';
import { noteFoundersVisited } from './visited';

/** A founder's way into the area from the regular app, which stays below it. */
export function FoundersMeEntry() {
  const t = useT();
  const router = useRouter();
  if (!useIsFounder()) return null;
  return (
    <View style={{ marginTop: 22 }}>
      <Card>
        <Row
          tile="trust"
          icon="lock"
          title={t('founders.area_entry')}
          meta={t('founders.area_entry_meta')}
          target={FOUNDERS_HOME}
          onOpen={() => {
            noteFoundersVisited();
            // `push` and not `replace`: going back then leads to the screen that the founder came
            // from.
            router.push(FOUNDERS_HOME);
          }}
        />
      </Card>
    </View>
  );
}
