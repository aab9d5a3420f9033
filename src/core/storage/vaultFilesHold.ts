import { createMutex, type Release } from '@/core/async/mutex';

/** Who replaces or deletes the vault's files: a sign-in that may switch accounts, or a wipe. */
export type VaultFilesHolder = 'switch' | 'wipe';

/** First come, first served. Nothing times out: whoever holds the files must release them however its work ends. */
export function createVaultFilesHold() {
  const acquire = createMutex();
  let holder: VaultFilesHolder | null = null;

  async function acquireVaultFiles(name: VaultFilesHolder): Promise<Release> {
    const release = await acquire();
    holder = name;
    let isHeld = true;
    return () => {
      if (!isHeld) return;
      isHeld = false;
      holder = null;
      release();
    };
  }

  return {
    acquireVaultFiles,
    async withVaultFiles<T>(name: VaultFilesHolder, work: () => T | Promise<T>): Promise<T> {
      const release = await acquireVaultFiles(name);
      try {
        return await work();
      } finally {
        release();
      }
    },
    vaultFilesHeldBy: (): VaultFilesHolder | null => holder,
  };
}

export const { acquireVaultFiles, withVaultFiles, vaultFilesHeldBy } = createVaultFilesHold();
