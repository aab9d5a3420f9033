export { TeamRulesScreen as default } from '@/features/team/rules/screens/TeamRulesScreen';
