/** Phones have no history beside the navigator's. */
export function installHistoryGuard() {}

export const guardHistory =
  (_onAttempt: (leave: () => void) => void, _pathname?: string): (() => void) =>
  () => {};
