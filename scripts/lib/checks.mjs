import { run } from './project.mjs';
import { countTests } from './steps.mjs';

/** Reads every language's texts, wherever their English stands. */
const TRANSLATIONS_TEST = 'src/i18n/translations.test.ts';

const unitTests = (places) =>
  run(
    ['jest', '--silent', ...(places.length > 0 ? [...places, TRANSLATIONS_TEST] : [])],
    // Each file loads its modules anew and drops them: with more room for the young, far fewer sweeps are needed.
    { env: { NODE_OPTIONS: `${process.env.NODE_OPTIONS ?? ''} --max-semi-space-size=64` } },
  );

const LONGEST_ERROR = 200;

/** Phones and browsers share most files, so most errors come up for both. Each is named once, by its first line. */
async function checkTypes() {
  const results = await Promise.all(
    ['tsconfig.json', 'tsconfig.web.json'].map((project) =>
      run(['tsc', '--pretty', 'false', '--project', project]),
    ),
  );
  const output = results.map((result) => result.output).join('\n');
  const errors = new Set(output.match(/^.*\berror TS\d+: .*$/gm));
  return {
    ok: results.every(({ ok }) => ok),
    output:
      [...errors]
        .map((error) => (error.length > LONGEST_ERROR ? `${error.slice(0, LONGEST_ERROR)}…` : error))
        .join('\n') || output,
  };
}

/**
 * What a developer runs again and again; each needs only the sources. With `places`, only those files and
 * folders are looked at, but for their types: a change of one shows in those who use it.
 */
export const checks = (places = []) => [
  {
    name: 'format and lint',
    run: () => run(['biome', 'check', '--max-diagnostics=100', '--error-on-warnings', ...places]),
  },
  { name: 'React Compiler', run: () => run([process.execPath, 'scripts/compiler.mjs', ...places]) },
  // Writes the types of the app's own routes, which no clone brings along.
  {
    name: 'route types',
    run: () => run(['expo', 'customize', 'tsconfig.json'], { env: { EXPO_OFFLINE: '1' } }),
  },
  { name: 'types', after: ['route types'], run: checkTypes },
  // Its rows run in plain Node, which can't read React Native: an import too many ends them all.
  { name: 'bench table', run: () => run([process.execPath, '--import', 'tsx', 'bench/table.ts']) },
  { name: 'unit tests', run: async () => countTests(await unitTests(places)) },
];
