import { REQUIRED_FIRST_RUN, SETUP_STEPS, type SetupStep, stepRoute } from '@/core/session/setup/setupSteps';
import type { SessionKind } from '@/core/session/tokens/accessToken';

/** What stands between the employee and the app. */
export interface GateInputs {
  readonly signedIn: boolean;
  readonly sessionKind: SessionKind;
  readonly mustChangePw: boolean;
  readonly graceLocked: boolean;
  readonly appLocked: boolean;
  /** The server renews the session no more, and can be reached: only the password leads on. */
  readonly passwordDue?: boolean;
  readonly firstRunVersion: number;
  /** Where the first set-up goes on. */
  readonly setupStep?: SetupStep | null;
  readonly requiredFirstRunVersion?: number;
}

export type GateRoute =
  | '/(auth)/login'
  | '/(auth)/login?mode=migrate'
  | '/(auth)/change-password'
  | '/(auth)/offline-too-long'
  | '/(auth)/unlock'
  | ReturnType<typeof stepRoute>;

export const REQUIRED_FIRST_RUN_VERSION = REQUIRED_FIRST_RUN;

/** The screen that has to be passed next. A session of an older build has to become a new one before anything else. */
export function requiredGate(inputs: GateInputs): GateRoute | null {
  if (!inputs.signedIn) return '/(auth)/login';
  if (inputs.sessionKind !== 'card') return '/(auth)/login?mode=migrate';
  // without a session that works neither a new password nor more time offline can be had
  if (inputs.passwordDue && inputs.appLocked) return '/(auth)/unlock';
  if (inputs.mustChangePw) return '/(auth)/change-password';
  if (inputs.graceLocked) return '/(auth)/offline-too-long';
  if (inputs.appLocked) return '/(auth)/unlock';
  const { firstRunVersion, requiredFirstRunVersion = REQUIRED_FIRST_RUN_VERSION } = inputs;
  return firstRunVersion < requiredFirstRunVersion ? stepRoute(inputs.setupStep ?? SETUP_STEPS[0]) : null;
}

export const isSetupGate = (route: string): boolean => route.startsWith('/setup/');
export const isGateTarget = (route: string): boolean => route.startsWith('/(auth)/') || isSetupGate(route);

/** The screen that the router shows: its path with the groups, and the search parameter "mode". */
export interface Place {
  readonly segments: readonly string[];
  readonly mode: string | null;
}

/** Null to stay; "dismiss-lock" leaves the unlock screen that lies over the app. */
export type RouteDecision = GateRoute | '/' | 'dismiss-lock' | null;

/** Whether the screen serves the gate that is due, or may stay open before it. */
function mayStay(gate: GateRoute, { segments, mode }: Place): boolean {
  const [group, screen] = segments;
  const on = (name: string) => group === '(auth)' && screen === name;
  if (on('login') && mode === 'switch' && (gate === '/(auth)/unlock' || isSetupGate(gate))) return true;
  if (isSetupGate(gate)) return group === 'setup';
  switch (gate) {
    case '/(auth)/login':
      return on('login') && mode !== 'migrate';
    case '/(auth)/login?mode=migrate':
      return (on('login') || on('change-password')) && mode === 'migrate';
    case '/(auth)/unlock':
      return group === 'lock' || on('unlock');
    default:
      return `/${segments.join('/')}` === gate;
  }
}

export function decideRoute({ segments, mode, ...inputs }: GateInputs & Place): RouteDecision {
  const gate = requiredGate(inputs);
  if (gate) return mayStay(gate, { segments, mode }) ? null : gate;
  const [group, screen] = segments;
  if (group === 'lock') return 'dismiss-lock';
  if (group === 'setup') return '/';
  // somebody who is signed in may let a colleague sign in
  return group === '(auth)' && !(screen === 'login' && mode === 'switch') ? '/' : null;
}
