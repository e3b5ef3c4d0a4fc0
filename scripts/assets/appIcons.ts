/** Draws the app's icons from its logo: `CHROMIUM=$(which chromium) npx tsx scripts/assets/appIcons.ts`. */
import path from 'node:path';
import { chromium } from '@playwright/test';
import { icon } from '@/ui/pictures/brandShapes';

const ember = `
  <linearGradient id="ember" x2="0.3" y2="1">
    <stop stop-color="#E8A277" />
    <stop offset="1" stop-color="#C15E33" />
  </linearGradient>`;

/** `size` is in pixels. `share` is how much of the icon's width the logo takes, from 0 to 1. */
const pictures = {
  'assets/icon.png': {
    size: 1024,
    share: 0.68,
    color: '#FFF9F2',
    ground: '<rect width="1" height="1" fill="url(#ember)" />',
  },
  // Android crops this icon to a shape within its middle two thirds, and can tint the logo.
  'assets/adaptive-icon.png': { size: 1024, share: 0.46, color: '#FFF9F2', ground: '' },
  // Android shows only the shape of this icon, 24 points wide.
  'assets/notification-icon.png': { size: 96, share: 0.92, color: '#FFFFFF', ground: '' },
  'assets/splash-icon.png': { size: 512, share: 1, color: '#FAFAFA', ground: '' },
  'public/icon.png': {
    size: 96,
    share: 0.8,
    color: '#FFF9F2',
    ground: '<rect width="1" height="1" rx="0.22" fill="url(#ember)" />',
  },
};

async function draw() {
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM });
  const page = await browser.newPage();
  for (const [file, { size, share, color, ground }] of Object.entries(pictures)) {
    await page.setViewportSize({ width: size, height: size });
    await page.setContent(`
      <style>body { margin: 0 } svg { display: block }</style>
      <svg width="${size}" height="${size}" viewBox="0 0 1 1">
        ${ember}${ground}
        <g transform="translate(${(1 - share) / 2} ${(1 - share) / 2}) scale(${share / icon.box.width})">
          <path d="${icon.path}" fill="${color}" />
        </g>
      </svg>`);
    await page.screenshot({ path: path.join(__dirname, '../..', file), omitBackground: true });
  }
  await browser.close();
}

void draw();
