/*
 * Hindi text for microphone permission, voice recording and dictation that has stopped. The dots
 * in the keys are plain characters: 'voice.openSettings' is one flat property, not a voice object
 * holding openSettings, so nesting these entries would break lookups.
 */
import type { getIosChatRuntimeCopy } from '@/i18n/chatRuntime.copy';
import type { Translation } from '@/i18n/copy';

export default {
  'agent.service': 'सेवा',
  'voice.permissionTitle': 'माइक्रोफ़ोन की अनुमति',
  'voice.permissionBody': 'बोलने के लिए माइक्रोफ़ोन की अनुमति दें।',
  'voice.openSettings': 'सेटिंग खोलें',
  'voice.missingTitle': 'कोई माइक्रोफ़ोन नहीं मिला',
  'voice.missingBody': 'माइक्रोफ़ोन जोड़ें, फिर कोशिश करें।',
  'voice.record': 'वॉइस मैसेज रिकॉर्ड करें',
  'voice.endedTitle': 'बोलकर लिखना रुक गया',
  'voice.endedBody': 'अब तक आपने जो कहा, वह लिखा जा रहा है। जारी रखने के लिए माइक्रोफ़ोन पर टैप करें।',
} satisfies Translation<typeof getIosChatRuntimeCopy>;
