import { run } from './project.mjs';
import { countTests } from './steps.mjs';

/** What a developer runs again and again; each needs only the sources. */
export const checks = [
  {
    name: 'format and lint',
    run: () => run(['biome', 'check', '--max-diagnostics=100', '--error-on-warnings']),
  },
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
  { name: 'unit tests', run: async () => countTests(await run(['jest', '--silent'])) },
];
