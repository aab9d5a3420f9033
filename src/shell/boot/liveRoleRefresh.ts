let installed: (() => void) | null = null;

/** Applies every update of who the employee is and what they may do. Returns the function that ends it. */
export function installLiveRoleRefresh<Update>(
  subscribe: (listener: (update: Update) => void) => () => void,
  apply: (update: Update) => void,
): () => void {
  if (installed) return installed;
  const unsubscribe = subscribe((update) => {
    try {
      apply(update);
    } catch (error) {
      console.warn('[role] update not applied:', error instanceof Error ? error.name : 'error');
    }
  });
  installed = () => {
    unsubscribe();
    installed = null;
  };
  return installed;
}
