/** The name that read screens know it by. */
export { NoCacheFace as OfflineEmpty } from '@/ui/sync/NoCacheFace';
