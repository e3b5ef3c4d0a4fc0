/*
 * Reroutes page and script requests so that pages refer to scripts under `/newer/`, while the old
 * script addresses give a chosen response.
 */
import type { Page } from '@playwright/test';

const SCRIPTS = '/_expo/static/js/web';

/** Simulates that the host has a newer build, whose scripts have other addresses. */
export async function publishNewBuild(
  page: Page,
  oldScriptResponse: { status?: number; contentType?: string; body?: string },
) {
  // `/` and `/recipe/7` count as pages; `/api/chat` and paths with a dot, such as `/app.js`,
  // don't.
  const isPage = ({ pathname }: URL) => !/^\/(api|backend|local)\/|\./.test(pathname);
  const isScript = ({ pathname }: URL) => pathname.startsWith(SCRIPTS);
  await page.route(
    (url) => isPage(url) || isScript(url),
    async (route) => {
      const url = route.request().url();
      if (isScript(new URL(url)) && !url.includes('/newer/')) return route.fulfill(oldScriptResponse);
      // The server has no `/newer/` folder, so the real address is fetched.
      const response = await route.fetch({ url: url.replace('/newer/', '/') });
      // Scripts are rewritten too, so those they load in turn also get newer addresses.
      const body = (await response.text()).replaceAll(SCRIPTS, `${SCRIPTS}/newer`);
      return route.fulfill({ response, body });
    },
  );
}
