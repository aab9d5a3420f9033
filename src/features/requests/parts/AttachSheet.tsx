/*
 * Offers the sources of an attachment in a chooser sheet and tells the parent which kind was
 * chosen. The press does not call the parent itself: the kind goes to a pick guard kept in a ref,
 * the sheet is asked to close, and the guard hears when it has closed.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { tx, type ViewContext } from '@/core/format/viewContext';
import { clock } from '@/platform/clock/clock';
import { canPickPdf } from '@/ui/pick/attachPorts';
import type { PickKind } from '@/ui/pick/pickAttachment';
import { createPickGuard, type PickGuard } from '@/ui/pick/pickGuard';
import { ChooserSheet, type SheetChoice } from '@/ui/sheet/ChooserSheet';

interface Props {
  ctx: ViewContext;
  visible: boolean;
  onClose: () => void;
  /** Comes once the sheet is gone. As long as its promise runs, no other choice is taken. */
  onPicked: (kind: PickKind) => unknown;
  onPickError?: () => void;
}

const CHOICES = [
  ['camera', 'camera', 'services.take_a_photo'],
  ['library', 'image', 'services.choose_a_photo'],
  ['pdf', 'doc', 'services.choose_a_pdf'],
] as const;

/** Where a paper comes from: the camera, the photos or the files. */
export function AttachSheet({ ctx, visible, onClose, onPicked, onPickError }: Props) {
  // The function itself is handed over, so React calls it on mount and later renders keep the
  // first answer.
  const [hasPdf] = useState(canPickPdf);
  const guard = useRef<PickGuard<PickKind>>(null);
  const pick = useEffectEvent(onPicked);
  const fail = useEffectEvent(() => onPickError?.());
  useEffect(() => {
    // Made on mount and kept; the effect events let this one guard reach the callbacks of the
    // latest render.
    guard.current = createPickGuard<PickKind>({
      open: (kind) => pick(kind),
      onError: () => fail(),
      setTimer: clock.after,
    });
  }, []);
  // An entry without a label is dropped, so a missing text hides its choice just as a missing PDF
  // picker does.
  const choices = CHOICES.flatMap(([key, icon, text]): SheetChoice<PickKind>[] => {
    const label = key === 'pdf' && !hasPdf ? null : tx(ctx, text);
    return label ? [{ key, icon, label }] : [];
  });
  return (
    <ChooserSheet
      visible={visible}
      title={tx(ctx, 'services.add_attachment') ?? undefined}
      choices={choices}
      onChoose={(kind) => {
        // The guard has to know the kind before closing starts, because onClosed reports to it
        // without one.
        guard.current?.choose(kind);
        onClose();
      }}
      onClose={onClose}
      onClosed={() => guard.current?.sheetClosed()}
    />
  );
}
