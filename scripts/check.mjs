/*
 * Runs the quick checks, limited to the places given as parameters.
 */
import { checks } from './lib/checks.mjs';
import { installPackages } from './lib/packages.mjs';
import { runSteps } from './lib/steps.mjs';

await installPackages();
await runSteps(checks(process.argv.slice(2)));
