import { type CSSProperties, type KeyboardEvent, type SyntheticEvent, useLayoutEffect, useRef } from 'react';

import type { OverlayProps } from './port';

const WINDOW: CSSProperties = {
  position: 'fixed',
  inset: 0,
  width: '100%',
  height: '100%',
  maxWidth: 'none',
  maxHeight: 'none',
  margin: 0,
  padding: 0,
  border: 0,
  outline: 'none',
  overflow: 'hidden',
  overscrollBehavior: 'contain',
  background: 'transparent',
  pointerEvents: 'auto',
};
/** Not on the window itself: a closed one has to disappear. */
const CONTENT: CSSProperties = { display: 'flex', flexDirection: 'column', height: '100%' };

/** Who opens the window darkens the page, or does not. */
const NO_BACKDROP = 'dialog::backdrop { background: none }';

/** The browser's own dialog: it keeps the focus, and a closed one is gone with all that is in it still there. */
export function Overlay({ label, covered, onRequestClose, children }: OverlayProps) {
  const dialog = useRef<HTMLDialogElement>(null);
  useLayoutEffect(() => {
    const element = dialog.current;
    if (covered || !element) return undefined;
    element.showModal();
    return () => element.close();
  }, [covered]);

  // on the way down, since inputs keep what is typed in them to themselves
  function onKeyDownCapture(event: KeyboardEvent): void {
    const isMine = event.target instanceof Element && event.target.closest('dialog') === dialog.current;
    if (event.key !== 'Escape' || !isMine) return;
    event.preventDefault(); // the owner closes it
    onRequestClose();
  }
  /** The focus has left the window with a button that was switched off: the browser would close it by itself. */
  function onCancel(event: SyntheticEvent): void {
    if (event.target !== event.currentTarget) return; // a file input tells of its own in the same way
    event.preventDefault();
    onRequestClose();
  }
  return (
    // it takes the focus when somebody touches an empty place, so that it goes on hearing keys
    <dialog
      ref={dialog}
      tabIndex={-1}
      aria-label={label}
      style={WINDOW}
      onKeyDownCapture={onKeyDownCapture}
      onCancel={onCancel}
    >
      <style href="overlay" precedence="low">
        {NO_BACKDROP}
      </style>
      <div style={CONTENT}>{children}</div>
    </dialog>
  );
}
