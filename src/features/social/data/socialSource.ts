import { createPathSource, type PathPorts } from '@/core/feature/pathSource';
import { realReadPorts } from '@/core/feature/readPorts';
import { grants } from '@/core/feature/useBootstrapBody';

import { SOCIAL_CAPABILITY } from '../links';

/** Online only: no answer is kept on the phone. */
export const createSocialSource = (ports: PathPorts) =>
  createPathSource<boolean, boolean>(ports, {
    parse: (body) => grants(body, 'served_capabilities', SOCIAL_CAPABILITY),
    served: (isGranted) => isGranted === true,
    serves: (served) => served,
    stored: () => null,
  });

export type SocialSource = ReturnType<typeof createSocialSource>;
export type SocialContext = ReturnType<SocialSource['context']>;

export const realSocialSource = createSocialSource(realReadPorts);
