const ANSWER_WITHIN_MS = 5000;

/** Returns the addresses of the scripts that the page loads first. They are different in each build. */
const startOf = (page: Document) =>
  [...page.querySelectorAll('script[defer][src]')].map((script) => script.getAttribute('src'));

/** Whether a reload would load another build than the running one. False if the server doesn't answer. */
export async function hasNewerBuild() {
  try {
    const answer = await fetch('/', { cache: 'no-store', signal: AbortSignal.timeout(ANSWER_WITHIN_MS) });
    if (!answer.ok) return false;
    const newest = startOf(new DOMParser().parseFromString(await answer.text(), 'text/html'));
    return newest.length > 0 && startOf(document).some((script) => !newest.includes(script));
  } catch {
    return false;
  }
}

export function onNetworkBack(listener: () => void) {
  window.addEventListener('online', listener);
  return () => window.removeEventListener('online', listener);
}
