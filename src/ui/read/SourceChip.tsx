import { TextPill } from '@/ui/status/TextPill';
import { PILL } from '@/ui/theme/tones';

/** Where the figures of a card come from. */
export const SourceChip = ({ label }: { label: string }) => <TextPill text={label} weight="medium" {...PILL.blue} />;
