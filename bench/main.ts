import { type App, isComparedIn, startApps } from './apps';
import { median } from './pageWork';
import type { Row } from './Row';
import { table } from './table';

/** Measures the apps in turns, so that a busy moment of the machine affects all of them. */
async function measure(row: Row, apps: App[]) {
  const figures = apps.map((): number[] => []);
  for (let run = 0; run < row.runs; run += 1) {
    for (const [index, app] of apps.entries()) figures[index]?.push(await row.measure(app));
  }
  return figures.map(median);
}

/** Returns Marrowtide's result, and that of each other app with how many times larger Marrowtide's is. */
const cells = ([ours = Number.NaN, ...others]: number[], unit: string) => [
  `${ours.toFixed(0)} ${unit}`,
  ...others.map((figure) => {
    if (Number.isNaN(figure)) return '–';
    return `${figure.toFixed(0)} ${unit}${figure > 0 ? ` (× ${(ours / figure).toFixed(1)})` : ''}`;
  }),
];

const print = (first: string, rest: string[]) =>
  console.log(first.padEnd(42) + rest.map((cell) => cell.padStart(20)).join(''));

async function main() {
  const [wanted = ''] = process.argv.slice(2);
  const rows = Object.entries(table)
    .filter(([name]) => name.includes(wanted))
    .map(([, row]) => row);
  if (rows.length === 0) {
    console.error(`No row is called "${wanted}". There are: ${Object.keys(table).join(', ')}`);
    process.exit(1);
  }

  const { apps, stop } = await startApps(rows);
  try {
    let heading = '';
    for (const row of rows) {
      const compared = apps.filter((app) => isComparedIn(row, app));
      const names = compared.map(({ name }) => name);
      if (names.join() !== heading) print('', names);
      heading = names.join();
      print(row.name, cells(await measure(row, compared), row.unit));
    }
  } finally {
    stop();
  }
}

main();
