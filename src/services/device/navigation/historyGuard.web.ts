import { layerToClose } from '../screen/backButton.web';

/** The last one holds: a sheet stands over its screen. */
let holders: ((event: PopStateEvent) => void)[] = [];
/** The app itself has called `history.back()`, and the browser hasn't arrived yet. */
let isGoingBack = false;
/** Hears of the user's return to a place. */
let returnTo: ((place: string) => void) | null = null;
/** The user has come by the browser's buttons or a reload, and the screen hasn't heard of it yet: it may be loading. */
let isReturning = false;
/**
 * Each entry of the browser's history has a number, one higher than the entry before it. This is the number of the entry
 * that the app shows, so an arrival at a lower one tells the back button from the forward button.
 */
let shownEntry = history.state?.number ?? 0;

/** Where the browser stays at once, no event ends the wait. */
const LONGEST_WAY_MS = 3000;

/** By then the router has written the address of a screen that has just come up. */
const SETTLED_MS = 300;

/**
 * The router goes back by itself when a screen closes, and then writes the new address into the entry where it has
 * arrived. It gives the browser 100 ms for the way. Firefox takes longer: the address went into the entry that was being
 * left, and the arrival counted as the user's own press, which brought the closed screen's neighbour back. So whatever is
 * written on the way waits for the arrival, of which the router then needn't hear. Returns what ends the wait, and tells
 * how much was written; nothing where the user has pressed the button.
 */
function writeOnArrival(): () => number | undefined {
  let waiting: (() => void)[] | undefined;
  let timer: ReturnType<typeof setTimeout>;

  function arrive() {
    clearTimeout(timer);
    const writes = waiting;
    waiting = undefined;
    for (const write of writes ?? []) write();
    return writes?.length;
  }

  const go = history.go.bind(history);
  history.go = (delta) => {
    waiting ??= [];
    clearTimeout(timer);
    timer = setTimeout(arrive, LONGEST_WAY_MS);
    go(delta);
  };
  // The router knows nothing of places.
  const replace = history.replaceState.bind(history);
  history.replaceState = (state, ...rest) => replace({ place: history.state?.place, ...state }, ...rest);

  for (const name of ['pushState', 'replaceState'] as const) {
    const writeEntry = history[name].bind(history);
    const write: typeof writeEntry = (state, ...rest) => {
      shownEntry = (history.state?.number ?? 0) + (name === 'pushState' ? 1 : 0);
      writeEntry({ ...state, number: shownEntry }, ...rest);
    };
    history[name] = (...entry) => (waiting ? void waiting.push(() => write(...entry)) : write(...entry));
  }
  return arrive;
}

/** At start-up: only a listener that is older than the router's can keep an event from it. */
export function installHistoryGuard() {
  const arrive = writeOnArrival();
  const [visit] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  const isSure = !history.state?.place?.endsWith('?');
  isReturning = visit?.type === 'back_forward' || (visit?.type === 'reload' && isSure);
  /**
   * Closes a sheet or a document after a back press. Until then the browser returns to the entry that the press has left:
   * the forward button keeps its entries, and what is closed may go back from there itself.
   */
  let closeOnReturn: (() => void) | undefined;
  window.addEventListener('popstate', (event) => {
    const stepsBack = shownEntry - history.state?.number;
    const written = arrive();
    const close = closeOnReturn;
    closeOnReturn = undefined;
    // A second press may arrive while the browser is still returning from the first.
    const isPress = !isGoingBack && (written === undefined || close !== undefined);
    isGoingBack = false;
    if (close && stepsBack === 0) {
      event.stopImmediatePropagation();
      close();
      return;
    }
    if (isPress && stepsBack > 0) closeOnReturn = layerToClose();
    if (closeOnReturn) {
      event.stopImmediatePropagation();
      history.go(stepsBack);
      return;
    }
    shownEntry = history.state?.number;
    if (written) event.stopImmediatePropagation();
    const hold = holders.at(-1);
    isReturning = !hold && written === undefined;
    const hear = returnTo;
    if (hold) hold(event);
    // After the router, which may take the screen away.
    else if (hear) setTimeout(() => hear === returnTo && returnToPlace());
  });
}

function returnToPlace() {
  if (!isReturning || !returnTo) return;
  isReturning = false;
  const { place } = history.state ?? {};
  if (place !== undefined) returnTo(place);
}

/**
 * For a screen that shows one thing after another at the same address, as the chat screen does: each `place` gets an
 * entry of its own, from which the back button leads to the one before, and not out of the app. Whoever isn't let go
 * there (`onReturn` gives false) keeps the entry of the place where they stay. One that may never be ends in "?": a
 * reload doesn't return there, and the same without it takes its entry.
 */
export function keepPlace(place: string, pathname: string, onReturn: (place: string) => boolean): () => void {
  function keep() {
    const { state } = history;
    if (location.pathname !== pathname) return;
    // The first one takes the screen's own entry.
    const takesEntry = state?.place === undefined || state.place === `${place}?`;
    if (takesEntry) history.replaceState({ ...state, place }, '');
    else if (state.place !== place) history.pushState({ ...state, place }, '');
  }
  let timer = setTimeout(() => {
    if (!isReturning) return keep();
    // A screen that has just come up has by now read what was being written, which goes along.
    returnToPlace();
    timer = setTimeout(keep, SETTLED_MS);
  }, SETTLED_MS);
  returnTo = (left) => {
    if (!onReturn(left)) history.pushState({ ...history.state, place }, '');
  };
  return () => {
    clearTimeout(timer);
    returnTo = null;
  };
}

/**
 * Holds the browser's back button, until the returned function is called. The router follows that
 * button by replacing its whole state, which asks no screen.
 */
export function holdBackButton(
  onAttempt: (leave: () => void) => void,
  pathname = location.pathname,
): () => void {
  const readEntry = () => ({ state: history.state, url: location.href });
  let entry = readEntry();

  function hold(event: PopStateEvent) {
    if (location.pathname === pathname && history.state?.place === entry.state?.place) {
      if (entry.state?.isSpare && !history.state?.isSpare) {
        event.stopImmediatePropagation();
        entry = readEntry();
        onAttempt(() => {});
        return;
      }
      // The address catches up with a screen that is shown already.
      entry = readEntry();
      return;
    }
    event.stopImmediatePropagation();
    history.pushState(entry.state, '', entry.url);
    onAttempt(() => {
      release();
      isGoingBack = true;
      history.back();
    });
  }

  function release() {
    holders = holders.filter((holder) => holder !== hold);
  }

  holders.push(hold);
  return release;
}

/**
 * For what covers a screen: the back button closes it. A page that was opened by its address has nothing of the app
 * before it, so the browser would leave without a word: it gets a spare entry to go back from.
 */
export function takeBackButton(onBack: () => void, pathname?: string) {
  // Older browsers don't tell.
  const { navigation } = window as Partial<Window>;
  const before = navigation?.entries()[(navigation.currentEntry?.index ?? 0) - 1];
  if (navigation && !before?.sameDocument) history.pushState({ ...history.state, isSpare: true }, '');
  return holdBackButton(onBack, pathname);
}

/**
 * For the ✕ of such a cover: presses the back button, as a spare entry that is left behind would cost its user a press
 * without effect. Returns false where there is none.
 */
export function closeByBackButton(): boolean {
  if (!history.state?.isSpare) return false;
  // The second press of a double one would leave the screen.
  if (!isGoingBack) history.back();
  isGoingBack = true;
  return true;
}
