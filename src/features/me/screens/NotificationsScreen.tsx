import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTrainingBoardSwitch } from '@/features/training/useTrainingBoardSwitch';
import { GhostButton } from '@/ui/button/GhostButton';
import { Card } from '@/ui/list/Card';
import { Divider } from '@/ui/list/Divider';
import { Row } from '@/ui/list/Row';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { Footnote } from '@/ui/looks/me/Footnote';
import { MeSwitch } from '@/ui/looks/me/MeSwitch';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Pill } from '@/ui/status/Pill';
import { StatusBanner } from '@/ui/status/StatusBanner';

import { categoryPayload, quietPayload, streakPayload } from '../data/notificationPrefs';
import { useMe } from '../data/useMe';
import { useMeCtx } from '../data/useMeCtx';
import { notificationsVM } from '../model/notificationsVM';
import { usePhoneNotifications } from '../model/usePhoneNotifications';
import { lastPrefsChange, usePrefsWriter } from '../model/usePrefsWriter';
import { SettingsPage } from '../parts/SettingsPage';

/** What the employee is told of, and when. */
export function NotificationsScreen() {
  const { snapshot, now, online, inert } = useMe();
  const ctx = useMeCtx(now);
  const phone = usePhoneNotifications();
  const { isRefused, write } = usePrefsWriter(inert);
  const board = useTrainingBoardSwitch();
  if (snapshot.gated) return null;
  const { boot, prefs, outbox } = snapshot;
  const last = lastPrefsChange(outbox);
  const view = notificationsVM(ctx, {
    boot,
    prefs,
    osGranted: phone.granted,
    osAskable: phone.askable,
    training: { served: board.served, board: board.visible },
    pending: last.pending,
    failed: last.failed || isRefused || board.failed,
    online,
  });
  const { title, osOff, pendingNote, error, rows, system, note, quiet, training } = view;
  return (
    <SettingsPage title={title}>
      {(osOff ?? error ?? pendingNote) !== null && (
        <View style={styles.notices}>
          {osOff && (
            <StatusBanner variant="attention" text={[osOff.title, osOff.body].filter(Boolean).join('. ')}>
              {osOff.action && <GhostButton label={osOff.action} onPress={phone.allow} />}
            </StatusBanner>
          )}
          {error && <ErrorBanner text={error} />}
          {pendingNote && <StatusBanner variant="offline" text={pendingNote} />}
        </View>
      )}
      <Card>
        {rows.map(({ id, icon, title: name, meta, on, a11y }) => (
          <Fragment key={id}>
            <Row
              tile="blue"
              icon={icon}
              title={name}
              meta={meta}
              end={<MeSwitch value={on} label={a11y} onChange={(next) => write(categoryPayload(id, next))} />}
            />
            <Divider />
          </Fragment>
        ))}
        {system && (
          <Row
            tile="stone"
            icon="lock"
            title={system.title}
            meta={system.meta}
            a11yExtra={system.trailing}
            end={system.trailing && <Pill pill={{ tone: 'stone', label: system.trailing }} />}
          />
        )}
      </Card>
      {note && <Footnote text={note} />}
      {quiet && (
        <>
          {quiet.section && <SectionTitle title={quiet.section} />}
          <Card>
            <Row
              tile="stone"
              icon="clock"
              title={quiet.title}
              meta={quiet.meta}
              end={
                <MeSwitch
                  value={quiet.on}
                  label={quiet.a11y}
                  onChange={(on) => write(quietPayload(on, prefs.quiet_hours))}
                />
              }
            />
          </Card>
        </>
      )}
      {training && (
        <>
          {training.section && <SectionTitle title={training.section} />}
          <Card>
            {training.rows.map(({ id, title: name, on }, at) => (
              <Fragment key={id}>
                {at > 0 && <Divider />}
                <Row
                  tile="green"
                  icon={id === 'streak' ? 'flame' : 'users'}
                  title={name}
                  end={
                    <MeSwitch
                      value={on}
                      label={name}
                      onChange={(next) => (id === 'streak' ? write(streakPayload(next)) : board.set(next))}
                    />
                  }
                />
              </Fragment>
            ))}
          </Card>
        </>
      )}
    </SettingsPage>
  );
}

const styles = StyleSheet.create({ notices: { gap: 10, marginVertical: 10 } });
