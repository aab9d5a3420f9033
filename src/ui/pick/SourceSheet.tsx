import { useEffect, useEffectEvent, useRef } from 'react';

import { clock } from '@/platform/clock/clock';
import { ChooserSheet, type SheetChoice } from '@/ui/sheet/ChooserSheet';

import { createPickGuard, type PickGuard } from './pickGuard';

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

/** A choice of pickers. The chosen one opens after the sheet has closed. */
export function SourceSheet<Key extends string>({ sources, onPicked, onPickError, ...sheet }: Props<Key>) {
  const guard = useRef<PickGuard<Key>>(null);
  const pick = useEffectEvent(onPicked);
  const fail = useEffectEvent(() => onPickError?.());
  useEffect(() => {
    guard.current = createPickGuard<Key>({ open: (key) => pick(key), onError: () => fail(), setTimer: clock.after });
  }, []);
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
