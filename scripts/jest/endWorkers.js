const { ChildProcess } = require('node:child_process');

const isWorker = (handle) =>
  handle instanceof ChildProcess && handle.spawnargs.some((word) => word.includes('jest-worker'));

const end = (worker) =>
  new Promise((exited) => {
    worker.once('exit', exited);
    // A worker that has already exited may still be listed, but emits no second `exit` event.
    if (!worker.kill()) exited();
  });

/**
 * Ends the workers after the last test file. Jest waits for them only half a second and then warns of leaks, but a busy
 * machine needs longer.
 */
module.exports = class {
  async onTestFileResult(_test, _result, { testResults, numTotalTestSuites }) {
    if (testResults.length < numTotalTestSuites) return;
    await Promise.all(process._getActiveHandles().filter(isWorker).map(end));
  }
};
