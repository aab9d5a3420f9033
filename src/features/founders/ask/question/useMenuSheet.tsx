import { type ReactNode, useState } from 'react';

import { haptics } from '@/platform/haptics/haptics';

import { MenuSheet } from '../../menu/MenuSheet';
import { useAfterSheet } from '../../task-sheets/useAfterSheet';
import type { AnswerMenu } from './answerMenus';

/** A menu that closes first and then does what was chosen. It is mounted only once it is needed. */
export function useMenuSheet(): { readonly open: (menu: AnswerMenu) => void; readonly sheet: ReactNode } {
  const [menu, setMenu] = useState<AnswerMenu | null>(null);
  const [visible, setVisible] = useState(false);
  const { wait, onClosed } = useAfterSheet();
  return {
    open(next) {
      haptics.play('medium');
      setMenu(next);
      setVisible(true);
    },
    sheet: menu && (
      <MenuSheet
        visible={visible}
        item={{ title: menu.title, sub: menu.preview }}
        actions={menu.actions}
        copied={false}
        onPress={({ onPress }) => {
          wait(onPress);
          setVisible(false);
        }}
        onClose={() => setVisible(false)}
        onClosed={onClosed}
      />
    ),
  };
}
