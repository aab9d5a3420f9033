import { Fragment, useEffect, useState } from 'react';
import { View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { saveSetupStep, setupChoices } from '@/core/session/setup/setupProgress';
import { whenPostLoginSettled } from '@/core/session/sign-in/postSignIn';
import { onBootstrapStored, readCachedBootstrap } from '@/core/storage/storedBootstrap';
import { recordOf } from '@/core/sync/record';
import { Divider } from '@/ui/list/Divider';
import { PulseCard } from '@/ui/list/PulseCard';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { allowNotifications, allowPorts } from '../model/allowNotifications';
import {
  bootstrapEventsView,
  categoriesFor,
  initialSwitches,
  type Served,
  type SwitchDef,
  switchRows,
} from '../model/notificationSwitches';
import { goNext } from '../model/setupMoves';
import { SetupScaffold } from '../parts/SetupScaffold';
import { SwitchRow, SwitchRowPlaceholder } from '../parts/SwitchRow';
import { useBusy } from '../parts/useBusy';
import { useSetupNav } from '../parts/useSetupNav';

const readBody = () => readCachedBootstrap().body;

interface Known {
  /** What the server offers. */
  served: Served | null;
  /** Whether that will not change any more: the first bootstrap may still be on its way. */
  settled: boolean;
  /** What the employee wants to hear of, on all phones. */
  categories: unknown;
}

function useKnown(): Known {
  const [body, setBody] = useState(readBody);
  const [asked, setAsked] = useState(false);
  useEffect(() => {
    void whenPostLoginSettled().then(() => setAsked(true));
    return onBootstrapStored(() => setBody(readBody()));
  }, []);
  const served = bootstrapEventsView(body);
  const { categories } = recordOf(recordOf(body)['notification_prefs']);
  return { served, settled: asked || served !== null, categories };
}

export function NotificationsStep() {
  const t = useT();
  const { ports, back } = useSetupNav('notifications');
  const { served, settled, categories } = useKnown();
  const [chosen, setChosen] = useState(() => recordOf(setupChoices()['notifications']));
  const switches = initialSwitches(chosen, categories);
  const [failed, setFailed] = useState(false);
  const { busy, run } = useBusy();

  async function allow() {
    setFailed(false);
    await allowNotifications(categoriesFor(switches, served), allowPorts);
    saveSetupStep('notifications', { notifications: switches });
    goNext('notifications', ports);
  }

  const row = ({ key, label, sub }: SwitchDef) => (
    <SwitchRow
      title={t(label)}
      detail={t(sub)}
      on={switches[key]}
      onChange={(on) => setChosen((all) => ({ ...all, [key]: on }))}
    />
  );
  return (
    <SetupScaffold
      step="notifications"
      title={t('login.what_should_we_tell_you_about')}
      subtitle={t('login.then_your_phone_asks_to_allow')}
      onBack={back}
      primary={{ label: t('login.continue'), onPress: () => void run(allow).catch(() => setFailed(true)), busy }}
    >
      <PulseCard>
        {switchRows(served, settled).map(({ def, state }, at) => (
          <Fragment key={def.key}>
            {at > 0 && <Divider inset={18} />}
            {state === 'shown' ? row(def) : <SwitchRowPlaceholder />}
          </Fragment>
        ))}
      </PulseCard>
      {failed && (
        <View style={{ marginTop: 12 }}>
          <ErrorBanner text={t('login.your_choice_was_not_saved')} />
        </View>
      )}
    </SetupScaffold>
  );
}
