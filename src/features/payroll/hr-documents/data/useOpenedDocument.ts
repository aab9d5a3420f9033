import { useEffect, useMemo, useState, useSyncExternalStore } from 'react';

import { useInView } from '@/core/feature/useInView';
import { appState } from '@/platform/app-state/appState';

import { type EmployeeDocument, fileChanges } from './documentsSource';
import { type DocumentOpen, openDocument, realDocumentFilePorts, rendererFor } from './openDocument';

function release(result: DocumentOpen | null): void {
  try {
    if (result?.kind === 'file') result.copy.release();
  } catch {
    // the next start sweeps it away
  }
}

/**
 * What the viewer shows; null while it opens. A picture is a readable copy outside the vault, so it is there only while
 * somebody looks, and is opened anew on return. A PDF is bytes in memory, and stays.
 */
export function useOpenedDocument(document: EmployeeDocument, online: boolean, ports = realDocumentFilePorts) {
  const { id, mime, payroll_sensitive } = document;
  const isInUse = useSyncExternalStore(appState.subscribe, appState.current, appState.current) === 'active';
  const isWanted = (useInView() && isInUse) || rendererFor(mime) !== 'image';
  const [attempt, setAttempt] = useState(0);
  const opening = useMemo(
    () => (isWanted ? { id, mime, payroll_sensitive, attempt } : null),
    [id, mime, payroll_sensitive, attempt, isWanted],
  );
  const [ended, setEnded] = useState<{ opening: object | null; result: DocumentOpen } | null>(null);

  useEffect(() => {
    if (!opening) return undefined;
    let isOver = false;
    let held: DocumentOpen | null = null;
    void openDocument(ports, opening).then((result) => {
      fileChanges.emit();
      if (isOver) return release(result);
      held = result;
      return setEnded({ opening, result });
    });
    return () => {
      isOver = true;
      release(held);
    };
  }, [opening, ports]);

  const result = ended?.opening === opening ? ended.result : null;
  const [wasOnline, setWasOnline] = useState(online);
  if (wasOnline !== online) {
    setWasOnline(online);
    if (online && result?.kind === 'opens_online') setAttempt(attempt + 1);
  }

  return {
    result,
    retry: () => setAttempt(attempt + 1),
    /** The viewer cannot draw it. */
    fail: () => setEnded({ opening, result: { kind: 'failed' } }),
  };
}
