/*
 * Turns a client's type into an icon with its own colour, through one table that holds both.
 */
import { lookUp } from '@/core/feature/lookUp';
import { Colors } from '@/ui/looks/glass/brand';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';

const LOOKS = {
  pharmacy: { name: 'medkit-outline', color: Colors.tarvo.red },
  doctor: { name: 'person-outline', color: Colors.tarvo.trustBlue },
  clinic: { name: 'shield-outline', color: Colors.tarvo.warmBeigeDim },
  hospital: { name: 'business-outline', color: Colors.tarvo.charcoal },
} as const;
/**
 * For null, undefined and a type that `LOOKS` has no entry for, so a new kind of client still gets
 * an icon.
 */
const OTHER = { name: 'help-circle-outline', color: Colors.ink.muted } as const;

/** What kind of client it is. */
export const TypeIcon = ({ type, size = 16 }: { type: string | null | undefined; size?: number }) => (
  <GlassIcon {...(lookUp(LOOKS, type) ?? OTHER)} size={size} />
);
