import { useEffect, useEffectEvent, useRef } from 'react';

import { tx, type ViewContext } from '@/core/format/viewContext';
import { clock } from '@/platform/clock/clock';
import { ChooserSheet, type SheetChoice } from '@/ui/sheet/ChooserSheet';

import { createPickGuard, type PickGuard } from './pickGuard';

export type PhotoSourceKey = 'camera' | 'library';

interface Props {
  ctx: ViewContext;
  visible: boolean;
  onClose: () => void;
  /** Comes once the sheet is gone. As long as its promise runs, no other choice is taken. */
  onPicked: (source: PhotoSourceKey) => unknown;
}

const SOURCES = [
  ['camera', 'camera', 'services.take_a_photo'],
  ['library', 'image', 'services.choose_a_photo'],
] as const;

/** Where the photo comes from. */
export function PhotoSourceSheet({ ctx, visible, onClose, onPicked }: Props) {
  const guard = useRef<PickGuard<PhotoSourceKey>>(null);
  const pick = useEffectEvent(onPicked);
  useEffect(() => {
    guard.current = createPickGuard<PhotoSourceKey>({
      open: (source) => pick(source),
      onError: () => undefined, // whoever picks says what went wrong
      setTimer: clock.after,
    });
  }, []);
  const choices = SOURCES.flatMap(([key, icon, text]): SheetChoice<PhotoSourceKey>[] => {
    const label = tx(ctx, text);
    return label ? [{ key, icon, label }] : [];
  });
  return (
    <ChooserSheet
      visible={visible}
      title={tx(ctx, 'services.add_photos') ?? undefined}
      choices={choices}
      onChoose={(source) => {
        guard.current?.choose(source);
        onClose();
      }}
      onClose={onClose}
      onClosed={() => guard.current?.sheetClosed()}
    />
  );
}
