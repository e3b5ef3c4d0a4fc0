/** Does nothing on phones, where the navigator's history is the only one. */
export function installHistoryGuard() {}

/** Does nothing on phones, where sheets handle the back button themselves. */
export const closeOnBackButton =
  (_onBack: () => void, _pathname?: string): (() => void) =>
  () => {};

export const goBackToClose = () => false;

export const interceptBackButton =
  (_onAttempt: (leave: () => void) => void, _pathname?: string): (() => void) =>
  () => {};

export const addPlaceToHistory =
  (_place: string, _pathname: string, _onReturn: (place: string, isLate: boolean) => boolean): (() => void) =>
  () => {};

export const isPlacePending = () => false;
