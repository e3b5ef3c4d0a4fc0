/*
 * Supplies Hindi texts for video controls, audio states, service health alerts and a required app
 * update.
 */
import type { Translation } from '@/i18n/copy';
import type { getMediaSystemCopy } from '@/media/mediaSystem.copy';

/**
 * The `{count}` and `{message}` markers sit in ordinary quoted strings, so nothing is filled in
 * here and they must stay spelled as they are. They use single braces, unlike the `{{p0}}` style
 * of the sentence-keyed translations.
 */
export default {
  video: {
    pause: 'वीडियो रोकें',
    play: 'वीडियो चलाएँ',
    unmute: 'वीडियो की आवाज़ चालू करें',
    mute: 'वीडियो की आवाज़ बंद करें',
  },
  audio: {
    failedToLoad: 'ऑडियो लोड नहीं हो सका',
    response: 'ऑडियो जवाब',
  },
  serviceHealth: {
    featuresAffected: 'प्रभावित सुविधाएँ: {count}',
    someFeaturesMayHaveIssues: 'कुछ सुविधाओं में दिक्कत हो सकती है',
    down: '{count} बंद',
    degraded: '{count} धीमी',
    more: 'ज़्यादा',
    less: 'कम',
    unavailable: 'उपलब्ध नहीं',
    slower: 'रफ़्तार धीमी',
    dismissAlert: 'चेतावनी हटाएँ',
    alertLabel: 'सेवा की स्थिति की चेतावनी: {message}',
  },
  update: {
    required: 'अपडेट ज़रूरी है',
    description: 'Marrowtide का नया वर्शन आ गया है। आगे बढ़ने के लिए ऐप अपडेट करें।',
    updateApp: 'ऐप अपडेट करें',
  },
} satisfies Translation<typeof getMediaSystemCopy>;
