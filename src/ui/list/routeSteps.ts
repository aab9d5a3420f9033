import { i18n } from '@/core/lang/i18n';
import { tokens } from '@/ui/theme/tokens';

export interface RouteStep {
  readonly label: string;
  readonly state: 'done' | 'now' | 'next';
}

interface StepLook {
  readonly dot: string;
  /** A box shadow. */
  readonly halo: string;
  readonly label: string;
}

const { textColors, line, control, tone } = tokens;

export const STEPPER: Readonly<Record<RouteStep['state'], StepLook>> = {
  done: { dot: control.on, halo: 'none', label: textColors.secondary },
  now: { dot: tone.trust.fg, halo: `0 0 0 3px ${tokens.tint.blue}`, label: textColors.primary },
  next: { dot: line.hair2, halo: 'none', label: textColors.tertiary },
};

export const STEPPER_LAYOUT = { connectorMin: 10, labelLines: 2 } as const;

/** A single word would break in the middle, so only a label that can wrap between words gives up width. */
export const stepLabelShrinks = (label: string): boolean => /\S\s+\S/.test(label);

/** All that a screen reader gets of a stepper: every step by name, and where the request is now. */
export function stepperSummary(steps: readonly RouteStep[]): string {
  const parts = steps.map(({ label, state }) => i18n.t(`shared.step_${state}`, { label }));
  return parts.join(i18n.t('shared.list_separator'));
}
