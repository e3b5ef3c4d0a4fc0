import { defineKeyedCopy } from './keyedCopy';

const english = {
  'research.starting': 'Starting deep research…',
  'research.searching': 'Searching the web…',
  'research.searchingQuery': 'Searching: {{query}}',
  'research.collecting': 'Collecting sources…',
  'research.found': 'Found a source',
  'research.foundTitle': 'Found: {{title}}',
  'research.analyzing': 'Analyzing sources…',
  'research.synthesizing': 'Synthesizing findings…',
  'research.complete': 'Research complete',
  'research.failed': 'Research failed',
  'research.processing': 'Processing…',
  'research.sourcesFound': '{{count}} sources found',
  'research.activity': 'Activity',
  'research.sources': 'Sources ({{count}})',
  'research.viewAll': 'View all {{count}} sources',
  'research.completeIncluded': 'Research complete — results included in response',
  'agent.service': 'Service',
  'voice.permissionTitle': 'Microphone permission',
  'voice.permissionBody': 'Allow microphone access to use voice input.',
  'voice.openSettings': 'Open Settings',
  'voice.record': 'Record voice message',
  'voice.endedTitle': 'Dictation has stopped',
  'voice.endedBody': 'What you have said so far is being written down. Tap the microphone to go on.',
};

export type ChatRuntimeTexts = typeof english;
export const getIosChatRuntimeCopy = defineKeyedCopy('chatRuntime', english);
