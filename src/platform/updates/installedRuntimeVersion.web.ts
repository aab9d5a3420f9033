export const installedRuntimeVersion = (): string | null => null;
