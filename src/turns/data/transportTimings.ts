import { startTiming } from '@/services/device/system/performanceReporter';

/** Measures how long a stream takes to reach each stage. All times count from its start. */
export function startChatTransportTimings(transport: 'send' | 'reattach') {
  const start = (name: string) => startTiming(name, { transport });
  const authenticated = start('chat.transport_auth');
  const dispatched = start('chat.dispatch');
  const headers = start('chat.response_headers');
  const firstFrame = start('chat.first_frame');
  const firstOutput = start('chat.first_output');
  const complete = start('chat.complete');

  return {
    authenticated: () => authenticated('success'),
    dispatched: () => dispatched('success'),
    headers,
    firstFrame: () => firstFrame('success'),
    firstOutput: () => firstOutput('success'),
    finish(outcome: 'success' | 'error' | 'cancelled') {
      // If a successful turn didn't reach a stage, it didn't need that stage, so the stage hasn't failed.
      const stageOutcome = outcome === 'success' ? 'cancelled' : outcome;
      for (const end of [authenticated, dispatched, headers, firstFrame, firstOutput]) end(stageOutcome);
      complete(outcome);
    },
  };
}
