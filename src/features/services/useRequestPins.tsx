import { createContext, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { useInView } from '@/core/feature/useInView';
import { clock } from '@/platform/clock/clock';

import { ReplaceSheet } from './shortcuts/ReplaceSheet';
import { placeAt, removeAt, type ShortcutCard, type ShortcutSlot } from './shortcuts/slots';
import { UndoToast } from './shortcuts/UndoToast';
import { useHomeShortcuts } from './useHomeShortcuts';

const TOAST_MS = 6000;
const NOTHING: readonly string[] = [];

interface Change {
  readonly text: string;
  /** What stood on Today until then. */
  readonly before: readonly ShortcutSlot[];
}

/** Pins or unpins a card by its key; null where nothing can be pinned. */
export const PinContext = createContext<((key: string) => void) | null>(null);

/** For a list of things that can go on Today. `over` lies over its page. */
export function useRequestPins(inert: boolean) {
  const { t } = useTranslation();
  const view = useHomeShortcuts();
  const isInView = useInView();
  const [change, setChange] = useState<Change | null>(null);
  const [adding, setAdding] = useState<ShortcutCard | null>(null);
  // what changes elsewhere would be undone with it
  if (!isInView && change) setChange(null);
  useEffect(() => (change ? clock.after(TOAST_MS, () => setChange(null)) : undefined), [change]);
  if (!view || inert) return { pinned: NOTHING, toggle: null, over: null };

  const { slots, save } = view;
  function keep(next: readonly ShortcutSlot[], key: 'pin_added' | 'pin_removed', { title }: ShortcutCard): void {
    if (save(next)) setChange({ text: t(`requests.${key}`, { title }), before: slots });
  }
  function toggle(key: string): void {
    const card = view?.cards.get(key);
    if (!card) return;
    const at = slots.findIndex((slot) => slot.kind === 'card' && slot.card.key === key);
    const free = slots.findIndex(({ kind }) => kind === 'empty');
    if (at >= 0) keep(removeAt(slots, at), 'pin_removed', card);
    else if (free >= 0) keep(placeAt(slots, card, free), 'pin_added', card);
    else setAdding(card);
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
        visible={adding !== null}
        slots={slots}
        onReplace={(index) => {
          if (adding) keep(placeAt(slots, adding, index), 'pin_added', adding);
          setAdding(null);
        }}
        onClose={() => setAdding(null)}
      />
    </>
  );
  return { pinned: view.keys, toggle, over };
}
