let latest = 0;

/** Returns the current time in the database's format, with microseconds. No two calls return the same time. */
export function now() {
  latest = Math.max(latest + 1, Date.now() * 1000);
  const milliseconds = new Date(Math.floor(latest / 1000)).toISOString().slice(0, -1);
  return `${milliseconds}${String(latest % 1000).padStart(3, '0')}+00:00`;
}

/** Converts a time to the database's format, in which texts sort like times. Returns undefined if it isn't a time. */
export function databaseTime(text: string) {
  const milliseconds = Date.parse(text);
  if (Number.isNaN(milliseconds)) return undefined;
  const fraction = (/\.(\d{1,6})/.exec(text)?.[1] ?? '').padEnd(6, '0');
  return `${new Date(milliseconds).toISOString().slice(0, 19)}.${fraction}+00:00`;
}

export const daysAgo = (days: number) =>
  databaseTime(new Date(Date.now() - days * 86_400_000).toISOString()) ?? now();
