export { AssignmentsTeamScreen as default } from '@/features/field/assignments/screens/AssignmentsTeamScreen';
