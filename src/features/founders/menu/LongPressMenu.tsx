/*
 * Gives the rows of a screen one shared menu, opened through a context. A held row hands its item
 * to `open`, the item becomes actions in `actionsOf`, and `MenuSheet` sends the pressed one to
 * `press`. Copying keeps the sheet open for a moment; the other actions wait until it has closed.
 * A task is then made in `NewTaskSheet`, which stands beside the menu and opens by `prefill`.
 */
import { usePathname } from 'expo-router';
import { createContext, type PropsWithChildren, use, useCallback, useEffect, useState } from 'react';

import { stripIsolates } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { clipboard } from '@/platform/clipboard/clipboard';
import { haptics } from '@/platform/haptics/haptics';
import { sharing } from '@/platform/share/sharing';

import { useOpenThread } from '../kit/useOpenThread';
import type { TaskPrefill } from '../task-sheets/newTask';
import { NewTaskSheet } from '../task-sheets/NewTaskSheet';
import { useAfterSheet } from '../task-sheets/useAfterSheet';
import { itemText, type LongPressItem, type MenuAction, menuActions } from './menuActions';
import { MenuSheet } from './MenuSheet';

type Opener = (item: LongPressItem) => void;

const OpenerContext = createContext<Opener | null>(null);

/** Opens the menu of a row; null where there is none. */
export const useLongPressOpener = (): Opener | null => use(OpenerContext);

/** So long "Copied" can be read. */
const COPIED_MS = 450;

/** Around a screen whose rows can be held down for more. */
export function LongPressMenuProvider({ children }: PropsWithChildren) {
  const t = useT();
  const openThread = useOpenThread();
  const from = usePathname();
  // Kept after closing, so that the sheet still has its content while it goes away.
  const [item, setItem] = useState<LongPressItem | null>(null);
  const [isOpen, setIsOpen] = useState(false);
  // Cleared at the next opening, not at closing; otherwise the row would turn back to "Copy" while
  // the sheet leaves.
  const [copied, setCopied] = useState(false);
  const [prefill, setPrefill] = useState<TaskPrefill | null>(null);
  const { wait, onClosed } = useAfterSheet();
  useEffect(() => {
    if (!copied) return undefined;
    const timer = setTimeout(() => setIsOpen(false), COPIED_MS);
    // another row may be held before the sheet has closed
    return () => clearTimeout(timer);
  }, [copied]);

  // Clearing `copied` also runs the effect's cleanup, so a timer left from the last row can't
  // close this menu.
  const open = useCallback((pressed: LongPressItem) => {
    haptics.play('medium');
    setCopied(false);
    setItem(pressed);
    setIsOpen(true);
  }, []);
  const close = () => setIsOpen(false);

  async function copy(text: string): Promise<void> {
    // If nothing was written, the menu closes without the check mark.
    if (!(await clipboard.write(text))) return close();
    haptics.play('success');
    setCopied(true);
  }
  // The context travels as JSON because `foundersAskPath` drops whatever is not text.
  function ask({ ctx, label }: NonNullable<LongPressItem['ask']>): void {
    openThread('new', { from, ctx: JSON.stringify(ctx), label: stripIsolates(label) });
  }
  function actionsOf(shown: LongPressItem): MenuAction[] {
    return menuActions(shown, t, {
      task: () => setPrefill(shown.task ?? null),
      ask: () => shown.ask && ask(shown.ask),
      copy: () => void copy(itemText(shown)),
      share: () => void sharing.shareText(itemText(shown)).catch(() => undefined),
    });
  }
  // The action is handed to `wait` before `close`, so it is already held when `onClosed` comes.
  // Copying goes past both, as its answer is shown in the open sheet.
  function press({ key, onPress }: MenuAction): void {
    if (key === 'copy') return onPress();
    haptics.play('selection');
    wait(onPress);
    close();
  }

  return (
    <OpenerContext value={open}>
      {children}
      {item && (
        <MenuSheet
          visible={isOpen}
          item={item}
          actions={actionsOf(item)}
          copied={copied}
          onPress={press}
          onClose={close}
          onClosed={onClosed}
        />
      )}
      <NewTaskSheet prefill={prefill} onClose={() => setPrefill(null)} />
    </OpenerContext>
  );
}
