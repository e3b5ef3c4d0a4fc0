import { startTiming } from '@/services/device/system/performanceReporter';

/** Measures the time from a stream's start to each stage. */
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
      // A successful turn didn't need the stages that it hasn't reached.
      const stageOutcome = outcome === 'success' ? 'cancelled' : outcome;
      for (const end of [authenticated, dispatched, headers, firstFrame, firstOutput]) end(stageOutcome);
      complete(outcome);
    },
  };
}
