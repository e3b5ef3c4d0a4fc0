import { run } from './project.mjs';
import { countTests } from './steps.mjs';

/** Always runs, because it checks the translations of texts in all files. */
const TRANSLATIONS_TEST = 'src/i18n/translations.test.ts';

const unitTests = (places) =>
  run(
    ['jest', '--silent', ...(places.length > 0 ? [...places, TRANSLATIONS_TEST] : [])],
    // With more memory for new objects, garbage collection is much rarer.
    { env: { NODE_OPTIONS: `${process.env.NODE_OPTIONS ?? ''} --max-semi-space-size=64` } },
  );

const LONGEST_ERROR = 200;

/** Checks the types for phones and for browsers. Prints an error only once, as most files belong to both. */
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
 * The quick checks, which need only the source files. `places` limits the linter, React Compiler and the unit tests to
 * these files and folders.
 */
export const checks = (places = []) => [
  {
    name: 'format and lint',
    run: () => run(['biome', 'check', '--max-diagnostics=100', '--error-on-warnings', ...places]),
  },
  { name: 'React Compiler', run: () => run([process.execPath, 'scripts/compiler.mjs', ...places]) },
  // Generates the types of the app's routes, which aren't in the repository.
  {
    name: 'route types',
    run: () => run(['expo', 'customize', 'tsconfig.json'], { env: { EXPO_OFFLINE: '1' } }),
  },
  { name: 'types', after: ['route types'], run: checkTypes },
  // Fails if a benchmark imports React Native by mistake, which plain Node can't load.
  { name: 'bench table', run: () => run([process.execPath, '--import', 'tsx', 'bench/table.ts']) },
  { name: 'unit tests', run: async () => countTests(await unitTests(places)) },
];
