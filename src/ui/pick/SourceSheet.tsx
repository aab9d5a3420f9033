import { useEffect, useEffectEvent, useRef } from 'react';

import { clock } from '@/platform/clock/clock';
import { ChooserSheet, type SheetChoice } from '@/ui/sheet/ChooserSheet';

import { allowCamera } from './allowCamera';
import { createPickGuard, type PickGuard } from './pickGuard';
import { useBeginPick } from './runningPicks';

export interface SourceSheetProps<Key extends string> {
  visible: boolean;
  title?: string;
  onClose: () => void;
  /** Comes once the sheet is gone. As long as its promise runs, no other choice is taken. */
  onPicked: (source: Key) => unknown;
  onPickError?: () => void;
}

interface Props<Key extends string> extends SourceSheetProps<Key> {
  /** One without a label is left out. */
  sources: readonly (Omit<SheetChoice<Key>, 'label'> & { readonly label: string | null })[];
}

/** A choice of pickers. The chosen one opens after the sheet has closed, and keeps the screen's send button busy. */
export function SourceSheet<Key extends string>({ sources, onPicked, onPickError, ...sheet }: Props<Key>) {
  const guard = useRef<PickGuard<Key>>(null);
  const beginPick = useBeginPick();
  const pick = useEffectEvent(onPicked);
  const fail = useEffectEvent(() => onPickError?.());
  useEffect(() => {
    guard.current = createPickGuard<Key>({
      async open(key) {
        if (key !== 'camera' || (await allowCamera())) await pick(key);
      },
      onError: () => fail(),
      begin: beginPick,
      setTimer: clock.after,
    });
  }, [beginPick]);
  return (
    <ChooserSheet
      {...sheet}
      choices={sources.flatMap(({ label, ...source }) => (label ? [{ ...source, label }] : []))}
      onChoose={(key) => {
        guard.current?.choose(key);
        sheet.onClose();
      }}
      onClosed={() => guard.current?.sheetClosed()}
    />
  );
}
