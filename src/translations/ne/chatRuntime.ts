/*
 * Provides Nepali text for microphone access and voice recording, plus one service label, under
 * flat dotted keys. The ended message tells the user that words already spoken are being written
 * out and that a tap resumes.
 */
import type { getIosChatRuntimeCopy } from '@/i18n/chatRuntime.copy';
import type { Translation } from '@/i18n/copy';

export default {
  'agent.service': 'सेवा',
  'voice.permissionTitle': 'माइक्रोफोनको अनुमति',
  'voice.permissionBody': 'बोल्न माइक्रोफोनको अनुमति दिनुहोस्।',
  'voice.openSettings': 'सेटिङ खोल्नुहोस्',
  'voice.missingTitle': 'कुनै माइक्रोफोन भेटिएन',
  'voice.missingBody': 'माइक्रोफोन जोड्नुहोस्, अनि फेरि प्रयास गर्नुहोस्।',
  'voice.record': 'भ्वाइस सन्देश रेकर्ड गर्नुहोस्',
  'voice.endedTitle': 'बोलेर लेख्ने काम रोकियो',
  'voice.endedBody': 'अहिलेसम्म तपाईंले भनेको कुरा लेखिँदै छ। जारी राख्न माइक्रोफोनमा ट्याप गर्नुहोस्।',
} satisfies Translation<typeof getIosChatRuntimeCopy>;
