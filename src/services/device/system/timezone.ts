/** Undefined where the device names none. */
export function getClientTimezone() {
  try {
    return Intl.DateTimeFormat().resolvedOptions().timeZone || undefined;
  } catch {
    return undefined;
  }
}

export const deviceTimezone = () => getClientTimezone() ?? 'UTC';
