import { useState } from 'react';

/** Which sheet of a screen is open. Each opening has a `key` of its own, so a sheet always begins empty. */
export function useSheet<Which>() {
  const [state, setState] = useState<{ which: Which | null; visible: boolean; key: number }>({
    which: null,
    visible: false,
    key: 0,
  });
  return {
    which: state.which,
    key: state.key,
    open: (which: Which) => setState(({ key }) => ({ which, visible: true, key: key + 1 })),
    props: { visible: state.visible, onClose: () => setState((now) => ({ ...now, visible: false })) },
  };
}
