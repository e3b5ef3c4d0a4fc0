/** Phones have no history beside the navigator's. */
export function installHistoryGuard() {}

export const guardHistory =
  (_pathname: string, _onAttempt: (leave: () => void) => void): (() => void) =>
  () => {};
