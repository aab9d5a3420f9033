/** Which installed builds are too old, as the app-update file says it for one platform. */
export interface UpdateRule {
  /** Where the newer build is. */
  readonly url: string;
  readonly min_version?: string;
  readonly min_version_code?: number;
  /** How people call the newer build. */
  readonly label?: string;
  /** Absent: every phone. */
  readonly only_models?: readonly string[];
}

export interface UpdateConfig {
  readonly ios?: UpdateRule;
  readonly android?: UpdateRule;
}

/** What is installed, and on what. */
export interface UpdateFacts {
  readonly platform: string;
  readonly version?: string | null;
  readonly build?: string | null;
  readonly model?: string | null;
}

export type UpdateDecision =
  | { readonly blocked: false }
  | { readonly blocked: true; readonly url: string; readonly label: string | null };

export const NOT_BLOCKED: UpdateDecision = { blocked: false };

const MAX_LABEL = 20;

const isObject = (value: unknown): value is Readonly<Record<string, unknown>> =>
  typeof value === 'object' && value !== null;
const isFilled = (value: unknown): value is string => typeof value === 'string' && value !== '';

/** A field that is not as it should be counts as absent; a rule without an address or a lowest version is none. */
function parseRule(json: unknown): UpdateRule | undefined {
  if (!isObject(json)) return undefined;
  const { url, min_version: version, min_version_code: build, label, only_models: models } = json;
  if (typeof url !== 'string' || !/^https:\/\/\S+$/.test(url)) return undefined;
  const rule: UpdateRule = {
    url,
    ...(typeof version === 'string' && /^\d+(\.\d+)*$/.test(version) ? { min_version: version } : {}),
    ...(typeof build === 'number' && Number.isInteger(build) && build > 0 ? { min_version_code: build } : {}),
    ...(typeof label === 'string' && label.length <= MAX_LABEL ? { label } : {}),
    ...(Array.isArray(models) ? { only_models: models.filter(isFilled) } : {}),
  };
  return rule.min_version === undefined && rule.min_version_code === undefined ? undefined : rule;
}

export const parseConfig = (json: unknown): UpdateConfig | null =>
  isObject(json) ? { ios: parseRule(json['ios']), android: parseRule(json['android']) } : null;

/** The number that a text begins with. */
const leadingNumber = (text = ''): number => Number(/^\d+/.exec(text)?.[0] ?? Number.NaN);

/** The order of two versions of the app, such as 1.10 and 1.9.5. */
export function compareVersions(a: string, b: string): -1 | 0 | 1 {
  const [left, right] = [a, b].map((text) => text.split('.').map((part) => leadingNumber(part) || 0)) as [
    number[],
    number[],
  ];
  for (let at = 0; at < Math.max(left.length, right.length); at++) {
    const difference = (left[at] ?? 0) - (right[at] ?? 0);
    if (difference !== 0) return difference < 0 ? -1 : 1;
  }
  return 0;
}

function isTooOld({ min_version: version, min_version_code: build }: UpdateRule, facts: UpdateFacts): boolean {
  if (version !== undefined && facts.version && compareVersions(facts.version, version) < 0) return true;
  return build !== undefined && leadingNumber(facts.build ?? '') < build;
}

export function decide(config: UpdateConfig | null, facts: UpdateFacts): UpdateDecision {
  const rule = facts.platform === 'ios' || facts.platform === 'android' ? config?.[facts.platform] : undefined;
  if (!rule) return NOT_BLOCKED;
  const { only_models: models } = rule;
  if (models && !(facts.model && models.includes(facts.model))) return NOT_BLOCKED;
  if (!isTooOld(rule, facts)) return NOT_BLOCKED;
  return { blocked: true, url: rule.url, label: rule.label ?? rule.min_version ?? null };
}
