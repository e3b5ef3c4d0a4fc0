/** Returns undefined if the device doesn't name one. */
export function getClientTimezone() {
  try {
    return Intl.DateTimeFormat().resolvedOptions().timeZone || undefined;
  } catch {
    return undefined;
  }
}

export const deviceTimezone = () => getClientTimezone() ?? 'UTC';
