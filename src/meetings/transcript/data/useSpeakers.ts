import { useState } from 'react';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import type { TranscriptSegment, TranscriptSpeaker } from './transcript';
import { buildSpeakerIndex } from './turns';

/** A transcript's speakers by key. A new name is shown at once, even if the transcript still has the old one. */
export function useSpeakers(meetingId: string, segments: TranscriptSegment[]) {
  // Speakers whose new name isn't in the transcript yet.
  const [renamedSpeakers, setRenamedSpeakers] = useState<TranscriptSpeaker[]>([]);
  const index = buildSpeakerIndex(segments);
  const stillNeeded = renamedSpeakers.filter(
    ({ speaker_key, display_name }) => index.get(speaker_key)?.display_name !== display_name,
  );
  if (stillNeeded.length < renamedSpeakers.length) setRenamedSpeakers(stillNeeded);

  function applyUpdate(updated: TranscriptSpeaker[]) {
    setRenamedSpeakers([
      ...renamedSpeakers.filter((old) => !updated.some(({ speaker_key }) => speaker_key === old.speaker_key)),
      ...updated,
    ]);
    void queryClient.invalidateQueries({ queryKey: queryKeys.meetings.transcript(meetingId) });
    void queryClient.invalidateQueries({ queryKey: queryKeys.meetings.detail(meetingId) });
  }

  const speakers = new Map([
    ...index,
    ...stillNeeded.map((speaker) => [speaker.speaker_key, speaker] as const),
  ]);
  return { speakers, applyUpdate };
}
