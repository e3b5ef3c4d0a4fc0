export function rememberFocus() {
  const focused = document.activeElement;
  return () => {
    // A frame later: until then the element may still stand in a part of the page that is shut off.
    requestAnimationFrame(() => {
      if (focused instanceof HTMLElement) focused.focus({ preventScroll: true });
    });
  };
}
