import { spawn } from 'node:child_process';
import { once } from 'node:events';
import EndWorkers from './endWorkers';

test('no worker is waited for that has gone by itself', async () => {
  const worker = spawn(process.execPath, ['-e', '', 'jest-worker']);
  await once(worker, 'exit');
  await new EndWorkers().onTestFileResult({}, {}, { testResults: [{}], numTotalTestSuites: 1 });
});
