/** Undefined where the device names none. */
export function knownTimezone() {
  try {
    return Intl.DateTimeFormat().resolvedOptions().timeZone || undefined;
  } catch {
    return undefined;
  }
}

export const deviceTimezone = () => knownTimezone() ?? 'UTC';
