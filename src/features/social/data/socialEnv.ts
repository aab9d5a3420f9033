import { createContext, use } from 'react';

import type { FeatureEnv } from '@/core/feature/FeatureEnv';

import type { SocialMediaPort, SocialUploadPort } from './mediaPorts';
import { realSocialSource, type SocialSource } from './socialSource';

interface SocialEnv extends FeatureEnv<SocialSource> {
  readonly upload?: SocialUploadPort;
  readonly media?: SocialMediaPort;
}

export const SocialEnvContext = createContext<SocialEnv | null>(null);
export const useSocialEnv = (): SocialEnv | null => use(SocialEnvContext);
export const useSocialSource = (): SocialSource => useSocialEnv()?.source ?? realSocialSource;
