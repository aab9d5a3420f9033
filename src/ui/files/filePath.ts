/** Where a file of the server is opened. */
export const filePath = (id: string, title?: string): string =>
  `/file/${encodeURIComponent(id)}${title ? `?title=${encodeURIComponent(title)}` : ''}`;
