export { TeamStructureScreen as default } from '@/features/team/structure/screens/TeamStructureScreen';
