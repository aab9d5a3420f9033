export { BiometricsStep as default } from '@/features/access/screens/BiometricsStep';
