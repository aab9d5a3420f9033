import type { Brightness } from './port';

export const brightness: Brightness & { readonly calls: string[] } = {
  calls: [],
  raise: async () => void brightness.calls.push('raise'),
  restore: async () => void brightness.calls.push('restore'),
};
