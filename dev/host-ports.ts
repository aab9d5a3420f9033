import type {} from '@/core/storage/vaultPorts';
import { hostVaultPorts } from '@/platform/vaultPorts';

// before any module opens the stores
globalThis.__tarvoVaultPorts = hostVaultPorts;
