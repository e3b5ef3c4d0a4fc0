import path from 'node:path';
import type { Page } from '@playwright/test';

const folder = path.join(__dirname, '../../screenshots');

const SIZES = { small: { width: 360, height: 700 }, large: { width: 1180, height: 820 } };
const SCHEMES = ['light', 'dark'] as const;
const LANGUAGES = ['en', 'hi'];
/** The time in which a screen updates its layout and requests its fonts. */
const SETTLING_MS = 400;

type Shot = { label: string; size: string; png: Buffer };

/**
 * Takes screenshots of the page in light and dark, small and large, English and Hindi: single ones in
 * `screenshots/NAME/`, and all side by side in `screenshots/NAME.png`.
 */
export async function takeScreenshots(page: Page, name: string) {
  const fileName = name.replace(/[^\w]+/g, '-').replace(/^-|-$/g, '') || 'home';
  const before = await page.evaluate(() => ({
    viewport: { width: innerWidth, height: innerHeight },
    isDark: matchMedia('(prefers-color-scheme: dark)').matches,
    language: document.documentElement.lang.slice(0, 2),
  }));

  const shots: Shot[] = [];
  for (const language of LANGUAGES) {
    if (!(await setLanguage(page, language))) continue;
    for (const [size, viewport] of Object.entries(SIZES)) {
      for (const colorScheme of SCHEMES) {
        await page.setViewportSize(viewport);
        await page.emulateMedia({ colorScheme });
        await page.waitForTimeout(SETTLING_MS);
        const label = `${size}-${colorScheme}-${language}`;
        shots.push({
          label,
          size,
          png: await page.screenshot({ path: path.join(folder, fileName, `${label}.png`) }),
        });
      }
    }
  }

  await setLanguage(page, before.language);
  await page.setViewportSize(before.viewport);
  await page.emulateMedia({ colorScheme: before.isDark ? 'dark' : 'light' });
  await putSideBySide(page, shots, path.join(folder, `${fileName}.png`));
  console.log(`screenshots/${fileName}.png`);
}

type Fiber = {
  child: Fiber | null;
  sibling: Fiber | null;
  memoizedProps?: { value?: { setLocale?: (language: string) => void } } | null;
};

/**
 * Changes the language without leaving the screen, by calling the `setLocale` of the app's language provider. Returns
 * whether the page is then in this language, as it can't change while nobody is signed in.
 */
async function setLanguage(page: Page, language: string) {
  await page.evaluate((language) => {
    const root = Object.entries(document.getElementById('root') ?? {}).find(([key]) =>
      key.startsWith('__reactContainer'),
    );
    const fibers: Fiber[] = root ? [root[1].stateNode.current] : [];
    for (const { memoizedProps, child, sibling } of fibers) {
      if (memoizedProps?.value?.setLocale) return memoizedProps.value.setLocale(language);
      fibers.push(...[child, sibling].filter((next) => next !== null));
    }
  }, language);
  return page
    .waitForFunction((language) => document.documentElement.lang.startsWith(language), language, {
      timeout: 5000,
    })
    .then(
      () => true,
      () => false,
    );
}

async function putSideBySide(page: Page, shots: Shot[], file: string) {
  const figures = (wanted: string, width: number) =>
    shots
      .filter(({ size }) => size === wanted)
      .map(
        ({ label, png }) =>
          `<img alt="${label}" width="${width}" src="data:image/png;base64,${png.toString('base64')}">`,
      )
      .join('');
  const sheet = await page
    .context()
    .browser()
    ?.newPage({ viewport: { width: 1480, height: 100 } });
  await sheet?.setContent(
    `<body style="display: flex; flex-wrap: wrap; align-items: start; gap: 8px; margin: 8px; background: #777">
      ${figures('small', 360)}${figures('large', 728)}`,
  );
  await sheet?.screenshot({ path: file, fullPage: true });
  await sheet?.close();
}
