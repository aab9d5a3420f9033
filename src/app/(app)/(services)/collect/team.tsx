export { CollectTeamScreen as default } from '@/features/collect/team/CollectTeamScreen';
