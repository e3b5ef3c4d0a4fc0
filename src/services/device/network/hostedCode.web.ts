const TIMEOUT_MS = 5000;

/** Returns the addresses of the scripts that the page loads first. They are different in each build. */
const firstScripts = (page: Document) =>
  [...page.querySelectorAll('script[defer][src]')].map((script) => script.getAttribute('src'));

/** Whether a reload would load another build than the running one. False if the server doesn't answer. */
export async function hasNewerBuild() {
  try {
    const response = await fetch('/', { cache: 'no-store', signal: AbortSignal.timeout(TIMEOUT_MS) });
    if (!response.ok) return false;
    const newScripts = firstScripts(new DOMParser().parseFromString(await response.text(), 'text/html'));
    return newScripts.length > 0 && firstScripts(document).some((script) => !newScripts.includes(script));
  } catch {
    return false;
  }
}

export function onNetworkBack(listener: () => void) {
  window.addEventListener('online', listener);
  return () => window.removeEventListener('online', listener);
}
