import AxeBuilder from '@axe-core/playwright';
import { expect, type Page } from '@playwright/test';
import { type Finding, isExcepted } from './accessibilityExceptions';

const WCAG_2_2_AA = ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'];

async function scan(page: Page): Promise<Finding[]> {
  const { violations } = await new AxeBuilder({ page })
    // Leaves out frames, because users or the assistant have written what is in them.
    .setLegacyMode()
    .options({ runOnly: WCAG_2_2_AA, iframes: false, resultTypes: ['violations'] })
    .analyze();
  return violations.flatMap(({ id, nodes }) =>
    nodes.map(({ html, any, failureSummary = '' }) => ({
      rule: id,
      html,
      problem: failureSummary.replace(/^Fix .*\n/gm, '').trim(),
      text: any[0]?.data?.fgColor,
      ground: any[0]?.data?.bgColor,
      contrast: any[0]?.data?.contrastRatio,
    })),
  );
}

/**
 * Checks the page against WCAG 2.2, levels A and AA. Every journey ends with this; call it only for earlier screens.
 */
export async function expectAccessible(page: Page) {
  const findings = async () =>
    (await scan(page))
      .filter((finding) => !isExcepted(finding))
      .map(
        ({ rule, problem, html }) => `${rule}: ${problem} – ${html.replace(/ (class|style)="[^"]*"/g, '')}`,
      );
  // Retries, because elements that are still fading in have too little contrast. Counts tries instead of seconds, as a
  // scan can take many seconds.
  let found = await findings();
  for (let tries = 0; found.length > 0 && tries < 8; tries++) {
    await page.waitForTimeout(500);
    found = await findings();
  }
  expect(found, 'What axe-core found').toEqual([]);
}
