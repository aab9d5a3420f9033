/** Where the edge functions run: beside the database. Without the header they run wherever the phone seems to be. */
export const FUNCTION_REGION = 'eu-central-1';

export const regionHeader = (url: string): Record<string, string> =>
  url.includes('/functions/v1/') ? { 'x-region': FUNCTION_REGION } : {};
