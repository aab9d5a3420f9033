import { useRouter } from 'expo-router';

import { useNow } from '@/core/feature/useNow';

import { useBoardCopy } from '../copy/useBoardCopy';
import { BackRow } from '../kit/BackRow';
import { block, cells, type FlatFrameItem } from '../kit/flatItems';
import { FoundersFlatFrame } from '../kit/FoundersFlatFrame';
import { FoundersHeader } from '../kit/FoundersHeader';
import { FoundersSection } from '../kit/FoundersSection';
import { IconTile } from '../kit/IconTile';
import { PullControl } from '../kit/PullControl';
import { Quiet } from '../kit/Quiet';
import { readItems } from '../kit/readItems';
import { Row } from '../kit/Row';
import { RowNotice } from '../kit/RowNotice';
import { FOUNDERS_HOME } from '../links';
import { type FoundersReminder, useFoundersReminders } from '../task-sheets/reminder';
import { ReminderRow } from '../tasks/ReminderRow';
import { SmallButton } from '../tasks/SmallButton';
import { cancelReminder } from '../tasks/tasksPage';
import { useRowAct } from '../tasks/useRowAct';
import { actOnAlert, type FoundersAlert, useHiddenAlerts } from './alert';
import { alertCopy } from './alertCopy';

const bringBack = (id: string) => actOnAlert(id, 'unhide');

/** What the founders put aside: hidden alerts, and reminders that are still to come. */
export function HiddenScreen() {
  const { t, r, lang } = useBoardCopy();
  const router = useRouter();
  const now = useNow();
  const hidden = useHiddenAlerts();
  const reminders = useFoundersReminders();
  const back = useRowAct(bringBack);
  const cancel = useRowAct(cancelReminder);

  function alertRow(alert: FoundersAlert) {
    const { id } = alert;
    const { icon, tone, title, sub } = alertCopy(alert, lang, now);
    const button = <SmallButton label={t('founders.bring_back')} disabled={back.busy} onPress={() => back.press(id)} />;
    return <Row lead={<IconTile icon={icon} tone={tone} />} title={r(title)} sub={r(sub)} end={button} />;
  }
  const reminderRow = (rm: FoundersReminder) => (
    <ReminderRow rm={rm} among={reminders.data?.length} busy={cancel.busy} onCancel={() => cancel.press(rm.id)} />
  );
  const section = (key: string, title: string, rows: readonly FlatFrameItem[], none: string): FlatFrameItem[] => [
    block(`title-${key}`, () => <FoundersSection title={title} />),
    ...(rows.length > 0 ? rows : [block(`no-${key}`, () => <Quiet text={none} />)]),
  ];
  // one card tells of both reads when they fail together
  const both = {
    ...hidden,
    data: hidden.data && reminders.data ? { alerts: hidden.data, reminders: reminders.data } : undefined,
    error: hidden.error ?? reminders.error,
    isPending: (hidden.isPending || reminders.isPending) && !hidden.error && !reminders.error,
    refetch: () => Promise.all([hidden.refetch(), reminders.refetch()]),
  };
  const items = readItems(both, t('founders.hidden_error'), (data) => [
    ...section(
      'alerts',
      t('founders.hidden_alerts'),
      cells(data.alerts, ({ id }) => `a-${id}`, alertRow),
      t('founders.no_hidden'),
    ),
    ...section(
      'reminders',
      t('founders.reminders'),
      cells(data.reminders, ({ id }) => `r-${id}`, reminderRow),
      t('founders.no_reminders'),
    ),
  ]);
  const header = (
    <>
      <BackRow label={t('founders.tab_today')} onPress={() => router.navigate(FOUNDERS_HOME)} />
      <FoundersHeader title={t('founders.hidden_title')} />
      <RowNotice of={back} rows={hidden.data ?? []} />
      <RowNotice of={cancel} rows={reminders.data ?? []} />
    </>
  );
  return <FoundersFlatFrame items={items} header={header} refreshControl={<PullControl />} />;
}
