/** The screens of the first set-up in their order. Every employee passes all of them once on each phone. */
export const SETUP_STEPS = ['language', 'notifications', 'biometrics', 'library', 'tour'] as const;
export type SetupStep = (typeof SETUP_STEPS)[number];

/** The version of the set-up that an employee must have completed before the app opens. */
export const REQUIRED_FIRST_RUN = 2;

export const isSetupStep = (value: unknown): value is SetupStep => SETUP_STEPS.some((step) => step === value);

export const stepRoute = (step: SetupStep) => `/setup/${step}` as const;

/** Counted from 1; 0 for a name that is no step. */
export const stepNumber = (step: string): number => SETUP_STEPS.findIndex((name) => name === step) + 1;

export const nextStep = (step: SetupStep): SetupStep | null => SETUP_STEPS[stepNumber(step)] ?? null;
export const previousStep = (step: string): SetupStep | null => SETUP_STEPS[stepNumber(step) - 2] ?? null;
