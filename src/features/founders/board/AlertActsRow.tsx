/*
 * Offers the acts that an alert allows as a row of buttons and reports the chosen one through
 * onAct, carrying out nothing itself.
 */
import { useT } from '@/core/lang/useT';
import type { IconName } from '@/ui/icon/glyphs';

import { ActsRow } from '../kit/ActsRow';
import type { FoundersAlert } from './alert';
import { ASSIGN_HINT } from './boardList';
import type { AlertAct } from './useAlertActs';

const ICONS = {
  done: 'check',
  hide: 'eyeoff',
  remind: 'bell',
  task: 'plus',
  assign: 'person',
} as const satisfies Readonly<Record<AlertAct, IconName>>;
/**
 * The order of the keys in ICONS is the order of the buttons, so "done" comes first.
 */
const ACTS = Object.keys(ICONS) as AlertAct[];

interface Props {
  alert: FoundersAlert;
  busy: boolean;
  onAct: (action: AlertAct) => void;
}

export function AlertActsRow({ alert, busy, onAct }: Props) {
  const t = useT();
  // Assigning is offered only for kinds that have an entry in ASSIGN_HINT; the other acts suit
  // every kind.
  const acts = ACTS.filter((act) => act !== 'assign' || ASSIGN_HINT[alert.kind]);
  return (
    <ActsRow
      disabled={busy}
      acts={acts.map((key) => ({
        key,
        icon: ICONS[key],
        label: t(`founders.act_${key}`),
        onPress: () => onAct(key),
      }))}
    />
  );
}
