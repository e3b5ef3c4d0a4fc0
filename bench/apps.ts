import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { buildBrowserApp, exportApp } from '../scripts/lib/browserApp.mjs';
import { startLocalService } from '../scripts/lib/localService.mjs';
import type { Row } from './Row';

export type App = {
  name: string;
  isBare: boolean;
  /** The rows in which a bare app is compared. Marrowtide is in all of them. */
  about?: Row['about'];
  origin: string;
  stop: () => void;
};

const scratch = mkdtempSync(path.join(tmpdir(), 'marrowtide-bench-'));

const bareApp = (name: string, source: string, about?: Row['about']) => {
  const folder = path.join(scratch, source);
  const cwd = path.join(__dirname, 'apps', source);
  return {
    name,
    isBare: true,
    about,
    build: async () => ({ ...(await exportApp('web', folder, { cwd })), folder }),
  };
};

const sources = [
  {
    name: 'Marrowtide',
    isBare: false,
    build: () => buildBrowserApp({ ownSettings: false }),
  },
  // The minimum for the same packages: an app that shows one text, without and with the router.
  bareApp('bare Expo app', 'bare'),
  bareApp('bare router app', 'bare-router'),
  // For a reply, the minimum is a paragraph that grows. The usual way is a Markdown component that renders the whole
  // reply again for each change.
  {
    name: 'bare page',
    isBare: true,
    about: 'reply' as const,
    build: async () => ({ ok: true, output: '', folder: path.join(__dirname, 'apps/bare-page') }),
  },
  bareApp('markdown component', 'markdown-component', 'reply'),
];

export const standsIn = (row: Row, { isBare, about }: Pick<App, 'isBare' | 'about'>) =>
  !isBare || about === row.about;

/** Builds Marrowtide and the bare apps that these rows need, and serves each at its own address. */
export async function startApps(rows: Row[]) {
  const apps: App[] = [];
  for (const { build, ...app } of sources) {
    if (!rows.some((row) => standsIn(row, app))) continue;
    const { ok, output, folder } = await build();
    if (!ok) throw new Error(output);
    apps.push({ ...app, ...(await startLocalService({ static: folder })) });
  }
  const stop = () => {
    for (const app of apps) app.stop();
    rmSync(scratch, { recursive: true });
  };
  return { apps, stop };
}
