/** Phones have no history beside the navigator's. */
export function installHistoryGuard() {}

/** There is none but the phone's own, which layers take by themselves. */
export const takeBackButton =
  (_onBack: () => void, _pathname?: string): (() => void) =>
  () => {};

export const closeByBackButton = () => false;

export const holdBackButton =
  (_onAttempt: (leave: () => void) => void, _pathname?: string): (() => void) =>
  () => {};

export const keepPlace =
  (_place: string, _pathname: string, _onReturn: (place: string) => boolean): (() => void) =>
  () => {};
