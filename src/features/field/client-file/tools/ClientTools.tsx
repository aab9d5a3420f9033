import { useState } from 'react';

import { useNav } from '@/core/feature/useNav';
import { isolateNumber, isolateText } from '@/core/format/bidi';
import { useLanguage, useT } from '@/core/lang/useT';

import { pendingCreateOp } from '../../base/pendingCreateOp';
import type { CrmClient } from '../../clientbook/crmClient';
import { FileCard } from '../../kit/FileCard';
import { IconRow } from '../../kit/IconRow';
import { Onward } from '../../kit/Onward';
import { clientReportPath } from '../../links';
import { clock } from '../../workday/visitTimes';
import { useFixTools } from '../data/ownerTools';
import { type Reminder, useReminder, useTodayTime } from '../data/reminder';
import { longDay, nineOn } from '../NextVisitPicker';
import { ClientToolRow, type Tool } from './ClientToolRow';
import { FlagSheet } from './FlagSheet';
import { OwnerFixSheet } from './OwnerFixSheet';
import { ReminderSheet } from './ReminderSheet';

interface Props {
  client: CrmClient;
  name: string;
  onAskChange: () => void;
}

export function ClientTools({ client, name, onAskChange }: Props) {
  const t = useT();
  const nav = useNav();
  const mayFix = useFixTools();
  const reminder = useReminder(client.id);
  const time = useTodayTime(client.id, reminder);
  const [sheet, setSheet] = useState<'remind' | 'flag' | 'fix' | null>(null);
  const close = () => setSheet(null);
  const tools: Tool[] = [
    {
      key: 'remind',
      label: t('clientTools.remind'),
      icon: 'alarm-outline',
      tone: 'amber',
      onPress: () => setSheet('remind'),
    },
    { key: 'change', label: t('clientTools.change'), icon: 'create-outline', tone: 'blue', onPress: onAskChange },
    { key: 'flag', label: t('clientTools.flag'), icon: 'flag-outline', tone: 'red', onPress: () => setSheet('flag') },
    {
      key: 'report',
      label: t('clientTools.report'),
      icon: 'stats-chart-outline',
      tone: 'violet',
      disabled: pendingCreateOp(client.id) !== null,
      onPress: () => nav.open(clientReportPath(client.id)),
    },
  ];
  if (mayFix)
    tools.push({
      key: 'fix',
      label: t('clientTools.fix'),
      icon: 'construct-outline',
      tone: 'gray',
      onPress: () => setSheet('fix'),
    });
  return (
    <>
      <ClientToolRow tools={tools} />
      {reminder && <ReminderCard reminder={reminder} time={time} onPress={() => setSheet('remind')} />}
      <ReminderSheet
        client={{ id: client.id, name }}
        current={reminder}
        time={time}
        visible={sheet === 'remind'}
        onClose={close}
      />
      <FlagSheet clientId={client.id} visible={sheet === 'flag'} onClose={close} />
      {mayFix && <OwnerFixSheet client={client} visible={sheet === 'fix'} onClose={close} />}
    </>
  );
}

function ReminderCard({ reminder, time, onPress }: { reminder: Reminder; time: number | null; onPress: () => void }) {
  const t = useT();
  const lang = useLanguage();
  const title =
    time === null
      ? t('clientTools.reminderOn', { date: longDay(nineOn(reminder.date), lang) })
      : t('clientTools.reminderTodayAt', { time: isolateNumber(clock(time)) });
  const sub = reminder.note ? isolateText(reminder.note) : t('clientTools.reminderHint');
  return (
    <FileCard>
      <IconRow icon="alarm-outline" tone="amber" title={title} sub={sub} end={<Onward />} onPress={onPress} />
    </FileCard>
  );
}
