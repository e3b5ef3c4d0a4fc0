import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { buildBrowserApp, exportApp } from '../scripts/lib/browserApp.mjs';
import { startLocalService } from '../scripts/lib/localService.mjs';
import type { Row } from './Row';

/** Marrowtide, or a small ("bare") app for comparison. */
export type App = {
  name: string;
  isBare: boolean;
  /** A bare app is only compared in rows with the same value. */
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
  // The least with the same packages: an app that only shows one text, without and with the router.
  bareApp('bare Expo app', 'bare'),
  bareApp('bare router app', 'bare-router'),
  // The least for a reply is a paragraph that grows. The usual Markdown component renders the whole reply again after
  // each change.
  {
    name: 'bare page',
    isBare: true,
    about: 'reply' as const,
    build: async () => ({ ok: true, output: '', folder: path.join(__dirname, 'apps/bare-page') }),
  },
  bareApp('markdown component', 'markdown-component', 'reply'),
];

export const isComparedIn = (row: Row, { isBare, about }: Pick<App, 'isBare' | 'about'>) =>
  !isBare || about === row.about;

/** Builds the apps that these rows need, and serves each at its own address. */
export async function startApps(rows: Row[]) {
  const apps: App[] = [];
  for (const { build, ...app } of sources) {
    if (!rows.some((row) => isComparedIn(row, app))) continue;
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
