let latest = 0;

/** The current time as the database writes it, with microseconds; no two are equal. */
export function now() {
  latest = Math.max(latest + 1, Date.now() * 1000);
  const milliseconds = new Date(Math.floor(latest / 1000)).toISOString().slice(0, -1);
  return `${milliseconds}${String(latest % 1000).padStart(3, '0')}+00:00`;
}

/** Any time text in the form in which the database returns it, so that texts compare as times do. */
export function databaseTime(text: string) {
  const milliseconds = Date.parse(text);
  if (Number.isNaN(milliseconds)) return undefined;
  const fraction = (/\.(\d{1,6})/.exec(text)?.[1] ?? '').padEnd(6, '0');
  return `${new Date(milliseconds).toISOString().slice(0, 19)}.${fraction}+00:00`;
}

export const daysAgo = (days: number) =>
  databaseTime(new Date(Date.now() - days * 86_400_000).toISOString()) ?? now();
