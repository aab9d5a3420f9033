export interface PermissionSummary {
  readonly wildcard: boolean;
  readonly modules: readonly string[];
  /** -1 for full access. */
  readonly count: number;
}

/** How much a role may do, by the first words of its permissions. */
export function summarizePermissions(permissions: readonly string[]): PermissionSummary {
  if (permissions.includes('*')) return { wildcard: true, modules: ['Full access'], count: -1 };
  const modules = new Set(permissions.map((name) => name.split('.', 1)[0] ?? ''));
  return { wildcard: false, modules: [...modules].toSorted(), count: permissions.length };
}
