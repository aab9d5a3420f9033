import '@/core/storage/vaultPorts'; // names the global
import { hostVaultPorts } from '@/platform/vaultPorts';

// before any module opens the stores
globalThis.__tarvoVaultPorts = hostVaultPorts;
