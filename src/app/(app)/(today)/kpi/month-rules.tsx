export { MonthRulesScreen as default } from '@/features/targets/month-rules/screens/MonthRulesScreen';
