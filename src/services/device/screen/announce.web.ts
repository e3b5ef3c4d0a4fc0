let region: HTMLElement | undefined;
let timer: ReturnType<typeof setTimeout>;

/** Makes the screen reader say the text. In browsers, it only notices changes of an existing element. */
export function announce(text: string) {
  region ??= addRegion();
  const liveRegion = region;
  liveRegion.textContent = '';
  clearTimeout(timer);
  timer = setTimeout(() => {
    liveRegion.textContent = text;
    // Removes the text, so that the user doesn't come across it later.
    timer = setTimeout(() => liveRegion.replaceChildren(), 5000);
  }, 100);
}

function addRegion() {
  const added = document.createElement('div');
  added.setAttribute('aria-live', 'polite');
  // Without `user-select: none`, the text would be copied with the whole page.
  added.style.cssText =
    'position: fixed; width: 1px; height: 1px; overflow: hidden; clip-path: inset(50%); user-select: none; -webkit-user-select: none';
  document.body.append(added);
  return added;
}

/** Whether screen readers say a text just because of its role or `aria-live`. */
export const announcesLiveTexts = true;
