/*
 * Makes the two requests that dictation needs: one for the address of a live session, one that
 * turns a recorded file into text. Live dictation uses the second as well, for speech that the
 * session left without text.
 */
import {
  assertRecordingFileSizeWithinLimit,
  recordingTooLarge,
} from '@/meetings/recording/data/recordingSize';
import { callApi } from '@/services/callApi';
import { asOneOf, asText } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { DICTATION_PROVIDERS } from './dictationProtocol';
import type { DictationEndpoint } from './dictationSession';

const TRANSCRIBE_DEADLINE_MS = 120_000;

/** Returns a URL that opens one dictation and needs no further credentials. */
export async function getDictationToken(): Promise<DictationEndpoint> {
  const answer = await callApi(apiPath`dictation/token`, { method: 'POST', changesNothing: true });
  const provider = asOneOf(DICTATION_PROVIDERS, answer.provider);
  const url = asText(answer.url);
  // A plain error, not an `ApiError`, so it doesn't make the next dictations fall back to files.
  if (!provider || !url) throw new Error('Invalid transcription token response');
  return { provider, url };
}

/** Returns an empty text if nothing was said. */
export async function transcribeVoiceAudio(
  { uri, mimeType }: { uri: string; mimeType: string },
  signal?: AbortSignal,
) {
  await assertRecordingFileSizeWithinLimit(uri);
  // In browsers, the recording's URL contains no file name.
  const lastSegment = uri.slice(uri.lastIndexOf('/') + 1);
  // A `blob:` URL without a dot gets a name from its type: "audio/wav" gives "voice-", the time
  // and ".wav".
  const name = lastSegment.includes('.') ? lastSegment : `voice-${Date.now()}.${mimeType.split('/')[1]}`;
  const { transcript } = await callApi(apiPath`voice/transcribe`, {
    changesNothing: true,
    form: { audio: { uri, name, mimeType } },
    deadlineMs: TRANSCRIBE_DEADLINE_MS,
    signal,
    // The server's own explanation takes precedence over the general text.
    toError: ({ status, error }) => (status === 413 ? new Error(error || recordingTooLarge()) : null),
  });
  return asText(transcript)?.trim() ?? '';
}
