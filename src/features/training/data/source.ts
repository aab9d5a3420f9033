import { createPathSource, type PathPorts } from '@/core/feature/pathSource';
import { realReadPorts } from '@/core/feature/readPorts';

import { parseTrainingBootstrap, trainingServed } from './served';

const createTrainingSource = (ports: PathPorts) =>
  createPathSource(ports, {
    parse: parseTrainingBootstrap,
    served: trainingServed,
    serves: ({ learn }) => learn,
  });

export type TrainingSource = ReturnType<typeof createTrainingSource>;

export const trainingSource = createTrainingSource(realReadPorts);
