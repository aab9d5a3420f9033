import { useCallback, useEffect, useRef } from 'react';

import { type ExportPorts, realExportPorts } from './exportPorts';

/** Makes ports that serve no longer than the screen is there. Take new ones for each piece of work. */
export function useExportPorts(): () => ExportPorts {
  const isThere = useRef(true);
  useEffect(() => {
    isThere.current = true;
    return () => void (isThere.current = false);
  }, []);
  return useCallback(() => realExportPorts(() => isThere.current), []);
}
