export const HASHTAG_MAX = 100;

// written out, for Latin and Arabic letters, their marks and digits
const LETTER = String.raw`[\w\u00C0-\u024F\u0620-\u0669\u066E-\u06D3\u06D5-\u06FF]`;
const HASHTAG = new RegExp(`^${LETTER}+$`);
const IN_CAPTION = new RegExp(`#${LETTER}+`, 'g');
const HASHTAG_LINE = new RegExp(String.raw`^\s*#${LETTER}+(\s+#${LETTER}+)*$`);

export const cleanHashtag = (text: string): string => text.trim().replace(/^#+/, '').trim();
export const cleanHandle = (text: string): string => text.replace(/\s/g, '').replace(/^@+/, '');

export function validHashtag(text: string): string | null {
  const tag = cleanHashtag(text);
  return HASHTAG.test(tag) && tag.length <= HASHTAG_MAX ? tag : null;
}

export const captionHashtags = (caption: string): Set<string> =>
  new Set(caption.match(IN_CAPTION)?.map((tag) => tag.slice(1).toLowerCase()));

/** New ones join a last line of hashtags, or begin one. */
export function appendHashtags(caption: string, tags: readonly string[]): string {
  const known = captionHashtags(caption);
  const fresh = tags
    .map(cleanHashtag)
    .filter((tag) => tag && !known.has(tag.toLowerCase()) && known.add(tag.toLowerCase()));
  if (fresh.length === 0) return caption;
  const text = caption.replace(/[ \t]+$/, '');
  const lastLine = text.slice(text.lastIndexOf('\n') + 1);
  const joiner = lastLine === '' ? '' : HASHTAG_LINE.test(lastLine) ? ' ' : '\n\n';
  return text + joiner + fresh.map((tag) => `#${tag}`).join(' ');
}

export const hasMention = (caption: string, handle: string): boolean =>
  caption.toLowerCase().split(/\s+/).includes(`@${handle.toLowerCase()}`);

export const appendMention = (caption: string, handle: string): string =>
  hasMention(caption, handle) ? caption : `${caption}${/\S$/.test(caption) ? ' ' : ''}@${handle}`;

/** Of a line such as "@one, two". */
export const handlesIn = (text: string): string[] => [
  ...new Set(
    text
      .split(/[\s,،]+/)
      .map(cleanHandle)
      .filter(Boolean),
  ),
];
