export { TrainingHomeScreen as default } from '@/features/training/learner/screens/TrainingHomeScreen';
