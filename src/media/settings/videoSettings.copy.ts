/*
 * Holds the texts for the video settings, including two functions that insert a value.
 */
import { defineCopy } from '@/i18n/copy';

export const getVideoSettingsCopy = defineCopy('videoSettings', {
  title: 'Video settings',
  close: 'Close video settings',
  duration: 'Duration',
  // The plural is fixed, which fits the durations on offer, 5 and 10.
  seconds: (count: number) => `${count} seconds`,
  resolution: 'Resolution',
  fullHd: 'Full HD',
  nativeTier: 'Native tier',
  ultraHd: 'Ultra HD',
  aspectRatio: 'Aspect ratio',
  generateAudio: 'Generate audio',
  includeAudio: 'Include audio in the video',
  // `time` brings its own unit, as in `2-3 minutes`.
  estimatedTime: (time: string) => `Estimated generation time: ${time}`,
  generate: 'Generate video',
  disabledByPolicy: 'Video generation is disabled by your enterprise policy.',
});
