/*
 * Turns the board's alerts into cells for a flat list. Alerts are sorted, then grouped by kind; a
 * lone alert becomes a row, and several of a kind become a group heading that is followed by its
 * rows while it is open. Which row and which group are open is kept here and not in the cells, so
 * opening one closes another. Actions from a row and from its long-press menu run through the same
 * handler, supplied by the caller.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';

import { useNow } from '@/core/feature/useNow';
import { stripIsolates } from '@/core/format/bidi';

import { useBoardCopy } from '../copy/useBoardCopy';
import type { AlertKind } from '../data/alertKinds';
import { cells, type FlatFrameItem } from '../kit/flatItems';
import { foundersAlertPath } from '../links';
import { useLongPressOpener } from '../menu/LongPressMenu';
import type { FoundersAlert } from './alert';
import { alertCopy } from './alertCopy';
import { AlertRow } from './AlertRow';
import { ASSIGN_HINT, assignPrefill, groupAlerts, orderAlerts } from './boardList';
import { GroupRow } from './GroupRow';
import type { AlertAct, useAlertActs } from './useAlertActs';

/** Draws the alerts of the board. At most one row, and one group, is open. */
export function useAlertItems({
  busy,
  onAct,
}: ReturnType<typeof useAlertActs>): (alerts: readonly FoundersAlert[]) => FlatFrameItem[] {
  const { t, r, lang } = useBoardCopy();
  const router = useRouter();
  const openMenu = useLongPressOpener();
  const now = useNow();
  // Held by id and by kind, not by position, so the open state survives a new order of the list.
  const [openAlert, setOpenAlert] = useState<string | null>(null);
  const [openGroup, setOpenGroup] = useState<AlertKind | null>(null);

  // The title is rendered once and shared by the menu, the task and the action, so they name the
  // alert in the same words.
  function renderAlert(alert: FoundersAlert) {
    const { id } = alert;
    const copy = alertCopy(alert, lang, now);
    const [title, sub] = [r(copy.title), r(copy.sub)];
    const open = () => router.push(foundersAlertPath(id));
    function act(action: AlertAct): void {
      // An alert whose write fails returns to the board; without this it would come back open.
      if (action === 'done' || action === 'hide') setOpenAlert(null);
      onAct(alert, title, action);
    }
    // The menu's task is due tomorrow in either case. Kinds that have a usual assignee also get
    // one filled in; the rest leave the person to be chosen.
    const hold = () =>
      openMenu?.({
        title,
        sub,
        task: ASSIGN_HINT[alert.kind]
          ? assignPrefill(alert, title)
          : { title: stripIsolates(title), sourceAlertId: id, due: 'tomorrow' },
        ask: { ctx: { kind: 'alert', id }, label: title },
        open,
        tail: [
          { key: 'remind', icon: 'bell', label: t('founders.act_remind'), onPress: () => act('remind') },
          { key: 'hide', icon: 'eyeoff', label: t('founders.act_hide'), danger: true, onPress: () => act('hide') },
        ],
      });
    return (
      <AlertRow
        alert={alert}
        copy={copy}
        open={openAlert === id}
        busy={busy}
        onToggle={() => setOpenAlert(openAlert === id ? null : id)}
        onAct={act}
        onOpen={open}
        onLongPress={openMenu ? hold : undefined}
      />
    );
  }

  // Drawing is put off until the list asks for the cell; the alert's id is the key that ties the
  // cell to it.
  const alertCells = (alerts: readonly FoundersAlert[]) =>
    alerts.map((alert) => ({ key: alert.id, draw: () => renderAlert(alert) }));

  return (alerts) => {
    // Sorting has to come first, because a group takes the place of the first of its alerts in the
    // given order.
    const rows = groupAlerts(orderAlerts(alerts)).flatMap((item) => {
      if (item.type === 'alert') return alertCells([item.alert]);
      const { kind, alerts: own } = item;
      const isOpen = openGroup === kind;
      // The heading receives the copy of all its alerts, whether the group is open or closed.
      const draw = () => (
        <GroupRow
          kind={kind}
          copies={own.map((alert) => alertCopy(alert, lang, now))}
          open={isOpen}
          onToggle={() => setOpenGroup(isOpen ? null : kind)}
        />
      );
      // The prefix keeps the heading's key apart from the ids of alerts. The rows of an open group
      // are cells of their own after the heading, not children of it, so the list stays flat.
      return [{ key: `group-${kind}`, draw }].concat(isOpen ? alertCells(own) : []);
    });
    return cells(
      rows,
      ({ key }) => key,
      ({ draw }) => draw(),
    );
  };
}
