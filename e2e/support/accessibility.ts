import AxeBuilder from '@axe-core/playwright';
import { expect, type Page } from '@playwright/test';
import { type Finding, isExcepted } from './accessibilityExceptions';

const WCAG_2_2_AA = ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'];

async function scan(page: Page): Promise<Finding[]> {
  const { violations } = await new AxeBuilder({ page })
    // What stands inside a frame was written by a user or by the assistant.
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

/** Holds the page against WCAG 2.2, A and AA. Every journey ends with it; call it for what is gone by then. */
export async function expectAccessible(page: Page) {
  const findings = async () =>
    (await scan(page))
      .filter((finding) => !isExcepted(finding))
      .map(
        ({ rule, problem, html }) => `${rule}: ${problem} – ${html.replace(/ (class|style)="[^"]*"/g, '')}`,
      );
  // What is still fading in has too little contrast: only what stays counts.
  // Tries are counted, not seconds: on a busy machine a single scan can take many.
  let found = await findings();
  for (let tries = 0; found.length > 0 && tries < 8; tries++) {
    await page.waitForTimeout(500);
    found = await findings();
  }
  expect(found, 'What axe-core found').toEqual([]);
}
