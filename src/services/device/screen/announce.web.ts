let region: HTMLElement | undefined;
let timer: ReturnType<typeof setTimeout>;

/** Has a screen reader say the text. A browser's hears only of changes in an element that it knows already. */
export function announce(text: string) {
  region ??= addRegion();
  const heard = region;
  heard.textContent = '';
  clearTimeout(timer);
  timer = setTimeout(() => {
    heard.textContent = text;
    // Nobody is to come across it later.
    timer = setTimeout(() => heard.replaceChildren(), 5000);
  }, 100);
}

function addRegion() {
  const added = document.createElement('div');
  added.setAttribute('aria-live', 'polite');
  // Whoever copies the whole page has no use for it.
  added.style.cssText =
    'position: fixed; width: 1px; height: 1px; overflow: hidden; clip-path: inset(50%); user-select: none; -webkit-user-select: none';
  document.body.append(added);
  return added;
}

/** Whether a text is said because of its role or `aria-live` alone. */
export const saysLiveTexts = true;
