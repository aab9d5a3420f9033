import { useRouter } from 'expo-router';
import { View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { useAuthStore } from '@/core/session/sessionStore';
import { useViewAs } from '@/core/session/view-as/viewAs';
import { exitViewAs } from '@/core/session/view-as/viewAsFlow';
import { mayViewAs } from '@/core/session/view-as/viewAsPeople';
import { Card } from '@/ui/list/Card';
import { Row } from '@/ui/list/Row';

const VIEW_AS_PATH = '/me/view-as';

/** The way into somebody else's app, for the few who may, and the way back. */
export function ViewAsMeEntry() {
  const t = useT();
  const router = useRouter();
  const viewed = useViewAs(({ active, target }) => (active ? target : null));
  const isAllowed = useAuthStore(({ user, sessionKind }) => mayViewAs(user, sessionKind));
  if (!viewed && !isAllowed) return null;
  const row = viewed
    ? { title: t('view_as.exit_entry'), meta: t('view_as.exit_meta', { name: isolate(viewed.name) }) }
    : { title: t('view_as.entry'), meta: t('view_as.entry_meta') };
  return (
    <View style={{ marginTop: 22 }}>
      <Card>
        <Row
          tile="amber"
          icon="eye"
          {...row}
          target={VIEW_AS_PATH}
          onOpen={() => (viewed ? void exitViewAs() : router.push(VIEW_AS_PATH))}
        />
      </Card>
    </View>
  );
}
