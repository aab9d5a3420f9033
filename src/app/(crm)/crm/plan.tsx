export { PlanBuilderScreen as default } from '@/features/field/plan/screens/PlanBuilderScreen';
