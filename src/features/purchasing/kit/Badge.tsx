/*
 * Renders a toned text as a pill coloured from TONES.
 */
import { TextPill } from '@/ui/status/TextPill';

import type { Toned } from '../model/tone';
import { TONES } from './look';

export const Badge = ({ tone, text }: Toned) => <TextPill text={text} {...TONES[tone]} height={24} />;
