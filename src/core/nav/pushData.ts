/** What a notification carries besides its words. */
export interface PushData {
  /** Dotted, such as `request.decided`; older kinds are a plain word. */
  readonly kind: string;
  /** What it is about, as `<type>:<id>`. */
  readonly entity_ref?: string;
  /** For the app alone: it opens no screen. */
  readonly silent: boolean;
  /** Of the older kinds. */
  readonly id?: string;
  readonly activity_id?: string;
  readonly brand_id?: string;
  readonly month?: string;
}

export interface EntityRef {
  readonly type: string;
  readonly id: string;
}

const TEXTS = ['entity_ref', 'id', 'activity_id', 'brand_id', 'month'] as const;

/** The push service carries texts only, so `silent` may be one as well. */
export function parsePushData(data: unknown): PushData | null {
  if (typeof data !== 'object' || data === null) return null;
  const given = data as Readonly<Record<string, unknown>>;
  const { kind, silent } = given;
  if (typeof kind !== 'string' || !kind) return null;
  const texts = TEXTS.flatMap((name) => {
    const value = given[name];
    return (typeof value === 'string' && value) || typeof value === 'number' ? [[name, String(value)]] : [];
  });
  return { ...Object.fromEntries(texts), kind, silent: silent === true || silent === 'true' || silent === '1' };
}

export function splitRef(ref: string | null | undefined): EntityRef | null {
  const [, type, id] = /^([^:]+):(.+)$/s.exec(ref ?? '') ?? [];
  return type && id ? { type, id } : null;
}
