/*
 * Gives Nepali wording for video and audio controls, service health alerts and a required app
 * update.
 */
import type { Translation } from '@/i18n/copy';
import type { getMediaSystemCopy } from '@/media/mediaSystem.copy';

/**
 * Service health strings are plain text with the single-brace markers {count} and {message}, not
 * functions; the markers must be kept verbatim. With 2 filled in, down reads “2 वटा बन्द”.
 */
export default {
  video: {
    pause: 'भिडियो रोक्नुहोस्',
    play: 'भिडियो चलाउनुहोस्',
    unmute: 'भिडियोको आवाज खोल्नुहोस्',
    mute: 'भिडियोको आवाज बन्द गर्नुहोस्',
  },
  audio: {
    failedToLoad: 'अडियो लोड हुन सकेन',
    response: 'अडियो जवाफ',
  },
  serviceHealth: {
    featuresAffected: '{count} वटा सुविधामा असर',
    someFeaturesMayHaveIssues: 'केही सुविधामा समस्या हुन सक्छ',
    down: '{count} वटा बन्द',
    degraded: '{count} वटा ढिला',
    more: 'थप',
    less: 'कम',
    unavailable: 'उपलब्ध छैन',
    slower: 'ढिला छ',
    dismissAlert: 'चेतावनी हटाउनुहोस्',
    alertLabel: 'सेवाको अवस्थाबारे चेतावनी: {message}',
  },
  update: {
    required: 'अपडेट आवश्यक छ',
    description: 'Marrowtide को नयाँ संस्करण आएको छ। जारी राख्न एप अपडेट गर्नुहोस्।',
    updateApp: 'एप अपडेट गर्नुहोस्',
  },
} satisfies Translation<typeof getMediaSystemCopy>;
