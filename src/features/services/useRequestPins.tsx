import { useEffect, useMemo, useState } from 'react';

import { useInView } from '@/core/feature/useInView';
import { useT } from '@/core/lang/useT';
import type { RequestPins } from '@/features/requests/requestPins';
import { useServicesEnv } from '@/features/requests/servicesEnv';
import { clock } from '@/platform/clock/clock';

import { ReplaceSheet } from './shortcuts/ReplaceSheet';
import { RequestPin } from './shortcuts/RequestPin';
import { UndoToast } from './shortcuts/UndoToast';
import { keysOf, pinnedCards, placeAt, removeAt, type ShortcutCard, type ShortcutSlot } from './slots';
import { useHomeShortcuts } from './useHomeShortcuts';

const TOAST_MS = 6000;

interface Change {
  readonly text: string;
  /** What stood on Today until then. */
  readonly before: readonly ShortcutSlot[];
}

/** For a list of things that can go on Today. */
export function useRequestPins(): RequestPins {
  const t = useT();
  const inert = useServicesEnv() !== null;
  const { ready, slots, cards, save } = useHomeShortcuts();
  const pinned = useMemo(() => keysOf(slots), [slots]);
  const isInView = useInView();
  const [change, setChange] = useState<Change | null>(null);
  const [replacing, setReplacing] = useState<{ card: ShortcutCard; selected: number | null } | null>(null);
  // what changes elsewhere would be undone with it
  if (!isInView && change) setChange(null);
  useEffect(() => (change ? clock.after(TOAST_MS, () => setChange(null)) : undefined), [change]);
  if (!ready || inert) return { pinned, toggle: null, Pin: RequestPin, over: null };

  function keep(next: readonly ShortcutSlot[], key: 'pin_added' | 'pin_removed', { title }: ShortcutCard): void {
    if (save(next)) setChange({ text: t(`requests.${key}`, { title }), before: slots });
  }
  function toggle(key: string): void {
    const card = cards.get(key);
    if (!card) return;
    const at = pinned.indexOf(key);
    if (at >= 0) keep(removeAt(slots, at), 'pin_removed', card);
    else if (pinned.includes('')) keep(placeAt(slots, card, null), 'pin_added', card);
    else setReplacing({ card, selected: null });
  }
  function replace(): void {
    if (!replacing || replacing.selected === null) return;
    const { card, selected } = replacing;
    // another phone may have made a gap since the sheet came up
    const at = pinned.indexOf(pinnedCards(slots)[selected]?.key ?? '');
    keep(placeAt(slots, card, at), 'pin_added', card);
    setReplacing(null);
  }
  const over = (
    <>
      {change && (
        <UndoToast
          text={change.text}
          onUndo={() => {
            save(change.before);
            setChange(null);
          }}
        />
      )}
      <ReplaceSheet
        visible={replacing !== null}
        title={t('shortcuts.replace_title')}
        sub={t('shortcuts.replace_sub')}
        replace={t('shortcuts.replace')}
        cards={pinnedCards(slots)}
        selected={replacing?.selected ?? null}
        onSelect={(selected) => setReplacing(replacing && { ...replacing, selected })}
        onReplace={replace}
        onClose={() => setReplacing(null)}
      />
    </>
  );
  return { pinned, toggle, Pin: RequestPin, over };
}
