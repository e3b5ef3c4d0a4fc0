/*
 * Defines the English texts around a chat: the live voice controls, the agent's states, connection
 * failures, search results and account prompts. Most entries are fixed strings, while those that
 * need a count or a name are functions which the caller must call with it.
 */
import { defineCopy } from './copy';

export const getIosChatChromeCopy = defineCopy('chatChrome', {
  scrollToBottom: 'Scroll to bottom',

  liveVoice: 'Live voice',
  speaking: 'Speaking…',
  muted: 'Muted',
  listening: 'Listening…',
  openLiveVoice: 'Open live voice',
  muteMicrophone: 'Mute microphone',
  unmuteMicrophone: 'Unmute microphone',
  endVoiceSession: 'End voice session',

  agentThinking: 'Thinking',
  agentAnalyzing: 'Analyzing',
  agentPlanning: 'Planning',
  agentResponding: 'Responding',

  reconnectFailed: 'Could not reconnect. Please try again.',
  liveSessionExpired: 'Live session expired. Reconnect to continue.',
  liveDevBuildRequired: 'Live mode requires the latest app build.',
  connectionLost: 'Connection lost. Check your network.',
  connectionFailed: 'Could not connect. Please try again.',
  screenShareDevBuildRequired: 'Screen sharing requires the latest app build.',

  // Only 1 takes the singular: 1 gives "Searched 1 query", and 0 gives "Searched 0 queries".
  searchedQueries: (count: number) => `Searched ${count} ${count === 1 ? 'query' : 'queries'}`,
  ragMetadataOnly: 'Retrieval found only document metadata — the answer may not reflect the full document.',

  documents: (count: number) => `${count} ${count === 1 ? 'doc' : 'docs'}`,
  allMeetings: 'All meetings',
  removeItem: (name: string) => `Remove ${name}`,

  connectAccountHint: 'Tap to connect your account.',
  connect: 'Connect',
  returnAfterConnecting: 'After connecting, come back and say “Done”.',
});

/**
 * Derived from the definition, so a renamed or removed text shows up as a type error where it is
 * used.
 */
export type ChatChromeCopy = ReturnType<typeof getIosChatChromeCopy>;
