import { run } from './project.mjs';
import { countTests } from './steps.mjs';

const unitTests = (places) =>
  run(
    // A worker keeps some of each file that it has run.
    [
      'jest',
      '--silent',
      '--workerIdleMemoryLimit=1200MB',
      ...(places.length > 0 ? ['--passWithNoTests', ...places] : []),
    ],
    // Each file loads its modules anew and drops them: with more room for the young, far fewer sweeps are needed.
    { env: { NODE_OPTIONS: `${process.env.NODE_OPTIONS ?? ''} --max-semi-space-size=64` } },
  );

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
  { name: 'types, phones', after: ['route types'], run: () => run(['tsc', '--project', 'tsconfig.json']) },
  {
    name: 'types, browser',
    after: ['route types'],
    run: () => run(['tsc', '--project', 'tsconfig.web.json']),
  },
  { name: 'unit tests', run: async () => countTests(await unitTests(places)) },
];
