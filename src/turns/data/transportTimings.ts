import { startOperation } from '@/services/device/system/performanceReporter';

/** Measures the stages of a stream, all from its start. */
export function startChatTransportTimings(transport: 'send' | 'reattach') {
  const start = (name: string) => startOperation(name, { transport });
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
      // If a successful turn didn't reach a stage, the stage wasn't needed, and hasn't failed.
      const ofStage = outcome === 'success' ? 'cancelled' : outcome;
      for (const end of [authenticated, dispatched, headers, firstFrame, firstOutput]) end(ofStage);
      complete(outcome);
    },
  };
}
