import { readdirSync } from 'node:fs';
import path from 'node:path';
import { startApps } from './apps';
import type { Row } from './Row';

const median = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN;

async function main() {
  const { apps, stop } = await startApps();
  const folder = path.join(__dirname, 'rows');
  const [subject, ...others] = apps.map(({ name }) => name);
  console.log(['', subject, ...others.flatMap((name) => [name, ''])].join('\t'));

  for (const file of readdirSync(folder).sort()) {
    const row: Row = require(path.join(folder, file)).default;
    const figures = apps.map((): number[] => []);
    // By turns, so that a busy moment of the machine meets all of them.
    for (let run = 0; run < row.runs; run += 1) {
      for (const [index, app] of apps.entries()) figures[index]?.push(await row.measure(app));
    }
  }
  stop();
}

main();
