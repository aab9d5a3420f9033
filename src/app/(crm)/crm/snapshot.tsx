export { SnapshotDetails as default } from '@/features/field/home/screens/SnapshotDetails';
