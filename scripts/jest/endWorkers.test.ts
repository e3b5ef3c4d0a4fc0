/*
 * Checks that the reporter still finishes when a child process with "jest-worker" in its arguments
 * has exited before.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import EndWorkers from './endWorkers';

test('a worker that has already exited isn’t waited for', async () => {
  const worker = spawn(process.execPath, ['-e', '', 'jest-worker']);
  await once(worker, 'exit');
  await new EndWorkers().onTestFileResult({}, {}, { testResults: [{}], numTotalTestSuites: 1 });
});
