import { useRouter } from 'expo-router';

import { useT } from '@/core/lang/useT';
import { Chevron } from '@/ui/list/Chevron';

import { FoundersList } from '../kit/FoundersList';
import { IconTile } from '../kit/IconTile';
import { Row } from '../kit/Row';
import { REGULAR_HOME } from '../links';
import { noteFoundersVisited } from '../visited';

/** A founder's only way to the regular app: it asks the server nothing. */
export function RegularAppRow() {
  const t = useT();
  const router = useRouter();
  return (
    <FoundersList>
      <Row
        lead={<IconTile icon="swap" tone="stone" />}
        title={t('founders.regular_app')}
        sub={t('founders.regular_app_meta')}
        end={<Chevron />}
        onPress={() => {
          noteFoundersVisited();
          // after a landing the regular home is not below the area, and then takes its place
          router.dismissTo(REGULAR_HOME);
        }}
      />
    </FoundersList>
  );
}
