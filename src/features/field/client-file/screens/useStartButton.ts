import { useState } from 'react';

import { ask } from '@/core/feature/ask';
import { useNav } from '@/core/feature/useNav';
import { useSend } from '@/core/feature/useSend';
import type { TextKey } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';
import { haptics } from '@/platform/haptics/haptics';
import { openAppSettings } from '@/platform/links/openAppSettings';
import { location } from '@/platform/location/location';

import type { CrmClient } from '../../clientbook/crmClient';
import { showCrmToast } from '../../kit/CrmToast';
import { failureText, tell } from '../../kit/failureText';
import { activeVisitPath } from '../../links';
import { quickStartCheck } from '../../workday/checkIn';
import { hasDayToday, useStartShift } from '../../workday/shifts';
import { useOpenVisit } from '../../workday/visitReads';
import { useStartVisit } from '../../workday/visitWrites';
import { beginVisit, type RunningVisit, type StartOutcome, type StartPorts } from '../model/beginVisit';
import type { RulePrompt } from '../RuleSheet';

const SAME_DAY: RulePrompt = { kind: 'same_day' };

export function useStartButton(client: CrmClient) {
  const t = useT();
  const nav = useNav();
  const send = useSend();
  const day = useStartShift();
  const visit = useStartVisit();
  const open = useOpenVisit().data ?? null;
  const [prompt, setPrompt] = useState<RulePrompt | null>(null);

  const ports: StartPorts = {
    hasDayToday,
    startDay: () => day.mutateAsync(),
    onDayStarted: () => showCrmToast(t('visitRules.dayStarted')),
    check: () => quickStartCheck(client, client.recent_visits),
    async start() {
      haptics.play('medium');
      return (await visit.mutateAsync({ client, deferFix: true })).visit;
    },
  };

  async function offer(title: TextKey, body: TextKey, action: TextKey): Promise<boolean> {
    const cancel = { key: 'cancel', label: t('common.cancel'), style: 'cancel' } as const;
    return (await ask({ title: t(title), body: t(body), buttons: [cancel, { key: 'go', label: t(action) }] })) === 'go';
  }
  const goTo = ({ id, client_id: clientId }: RunningVisit): void => nav.replace(activeVisitPath(clientId, id));
  async function show(outcome: StartOutcome): Promise<void> {
    switch (outcome.kind) {
      case 'open':
        return goTo(outcome.visit);
      case 'elsewhere':
        if (await offer('doctor.openVisitOtherTitle', 'doctor.openVisitOtherBody', 'doctor.goToOpenVisit'))
          goTo(outcome.visit);
        return;
      case 'same_day':
        return setPrompt(SAME_DAY);
      case 'location_off':
        if (await offer('doctor.locationOffTitle', 'doctor.locationOffBody', 'doctor.turnOnLocation'))
          await location.askForServices().catch(openAppSettings);
        return;
      case 'location_refused':
        if (await offer('doctor.locationNeededTitle', 'doctor.locationNeededBody', 'doctor.openSettings'))
          await openAppSettings();
        return;
      case 'failed':
        return tell(t('doctor.startFailedTitle'), failureText(t, outcome.error));
    }
  }
  async function press(): Promise<void> {
    const outcome = await send.run(() => beginVisit(ports, client.id, open));
    if (outcome) await show(outcome);
  }
  return {
    label: t(open?.client_id === client.id ? 'doctor.resume' : 'doctor.start'),
    busy: send.busy,
    press: () => void press(),
    prompt,
    dismiss: () => setPrompt(null),
  };
}
