const { ChildProcess } = require('node:child_process');

const isWorker = (handle) =>
  handle instanceof ChildProcess && handle.spawnargs.some((word) => word.includes('jest-worker'));

const end = (worker) =>
  new Promise((gone) => {
    worker.once('exit', gone);
    // One that has exited by itself may still be listed, but tells it no more.
    if (!worker.kill()) gone();
  });

/**
 * Ends the workers after the last file. Jest itself allows them half a second for it and warns of leaks then, though on
 * a busy machine the system takes longer to clear away their memory.
 */
module.exports = class {
  async onTestFileResult(_test, _result, { testResults, numTotalTestSuites }) {
    if (testResults.length < numTotalTestSuites) return;
    await Promise.all(process._getActiveHandles().filter(isWorker).map(end));
  }
};
