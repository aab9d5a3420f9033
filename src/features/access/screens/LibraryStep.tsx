import { useEffect, useState } from 'react';

import { useT } from '@/core/lang/useT';
import { useAuthStore } from '@/core/session/sessionStore';
import { useVaultStatus } from '@/core/session/vaultStatus';
import { onBootstrapStored } from '@/core/storage/storedBootstrap';
import { clock } from '@/platform/clock/clock';
import { PulseCard } from '@/ui/list/PulseCard';
import { NoteLine } from '@/ui/status/NoteLine';

import { useDevSession } from '../model/devSession';
import { libraryProgress, type LibraryProgress, NO_INPUTS, readInputs } from '../model/libraryProgress';
import { goNext } from '../model/setupMoves';
import { Line } from '../parts/Line';
import { SetupScaffold } from '../parts/SetupScaffold';
import { useSetupNav } from '../parts/useSetupNav';

/** Pulls do not tell when they end. */
const REFRESH_MS = 1500;

function useLibraryProgress(): LibraryProgress {
  const dev = useDevSession();
  const isPreview = dev !== null;
  const ownerId = useAuthStore((state) => state.user?.id ?? null);
  const library = useVaultStatus((state) => state.library);
  const [inputs, setInputs] = useState(() => (isPreview ? NO_INPUTS : readInputs(ownerId)));
  useEffect(() => {
    if (isPreview) return undefined;
    const refresh = () => setInputs(readInputs(ownerId));
    refresh();
    const stops = [onBootstrapStored(refresh), clock.every(REFRESH_MS, refresh)];
    return () => {
      for (const stop of stops) stop();
    };
  }, [isPreview, ownerId]);
  return dev?.library ?? libraryProgress({ ...inputs, library });
}

/** Shows how the first pulls and downloads come along. They run by themselves, and nobody has to wait for them. */
export function LibraryStep() {
  const t = useT();
  const { ports, back } = useSetupNav('library');
  const { essentials, history, documents } = useLibraryProgress();
  return (
    <SetupScaffold
      step="library"
      title={t('login.preparing_your_offline_library')}
      subtitle={t('login.so_the_app_works_on_the')}
      onBack={back}
      primary={{ label: t('login.continue'), onPress: () => void goNext('library', ports) }}
    >
      <PulseCard style={{ gap: 18, padding: 18 }}>
        <Line state={essentials} label={t('login.essentials_your_profile_balances_requests')} />
        <Line state={history} label={t('login.history_past_leave_and_requests')} />
        <Line state={documents} label={t('login.documents_and_payslips_finish_later')} />
      </PulseCard>
      <NoteLine text={t('login.you_can_carry_on_now_downloads')} />
    </SetupScaffold>
  );
}
