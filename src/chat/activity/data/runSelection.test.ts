/*
 * Checks which run the two pickers choose from one shared list of a finished run and two live
 * ones.
 */
import { pickInterruptedHarnessRun, pickRecoverableHarnessRun } from './runSelection';

const runs = ['completed', 'running', 'running'].map((status, index) => ({
  runId: `run ${index}`,
  messageId: `reply ${index}`,
  startedAt: new Date(index * 1000).toISOString(),
  status,
  title: null,
  text: '',
}));

// The runs start at 0, 1000 and 2000 ms. For an unknown reply sent at 1000, both live runs qualify
// and the later wins; at 2001 neither does.
test.each([
  ['reply 0', 5000, 'run 0'],
  ['unknown', 1000, 'run 2'],
  ['unknown', 2001, undefined],
])('the run of a message with the reply id "%s", sent at %i', (assistantMessageId, startedAt, runId) => {
  expect(pickInterruptedHarnessRun(runs, { assistantMessageId, startedAt })?.runId).toBe(runId);
});

test.each([
  [[], null, 'run 2'],
  [['run 2'], null, 'run 1'],
  [[], 'run 1', 'run 1'],
  [[], 'run 0', undefined],
])('the run to join if %j have ended and a voice task has started %s', (settled, voiceRunId, runId) => {
  expect(pickRecoverableHarnessRun(runs, new Set(settled), voiceRunId)?.runId).toBe(runId);
});
