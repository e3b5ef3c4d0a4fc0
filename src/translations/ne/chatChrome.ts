/*
 * Collects Nepali text for the controls around a chat: live voice, agent activity, connection
 * problems, search results and account linking. Plain strings cover fixed states, while small
 * functions insert a count or name. Connection failures have separate messages because the remedy
 * differs: an expired session asks the user to reconnect, a lost connection to check the network.
 */
import type { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import type { Translation } from '@/i18n/copy';

export default {
  scrollToBottom: 'सबैभन्दा तल जानुहोस्',

  liveVoice: 'लाइभ भ्वाइस',
  speaking: 'बोल्दै छ…',
  muted: 'म्युट छ',
  listening: 'सुन्दै छ…',
  openLiveVoice: 'लाइभ भ्वाइस खोल्नुहोस्',
  muteMicrophone: 'माइक्रोफोन म्युट गर्नुहोस्',
  unmuteMicrophone: 'माइक्रोफोन अनम्युट गर्नुहोस्',
  endVoiceSession: 'भ्वाइस कुराकानी अन्त्य गर्नुहोस्',

  agentThinking: 'सोच्दै छ',
  agentAnalyzing: 'विश्लेषण गर्दै छ',
  agentPlanning: 'योजना बनाउँदै छ',
  agentResponding: 'जवाफ दिँदै छ',

  reconnectFailed: 'फेरि जोडिन सकिएन। कृपया फेरि प्रयास गर्नुहोस्।',
  liveSessionExpired: 'लाइभ कुराकानीको समय सकियो। जारी राख्न फेरि जोडिनुहोस्।',
  liveDevBuildRequired: 'लाइभ मोडका लागि एपको सबैभन्दा नयाँ संस्करण चाहिन्छ।',
  connectionLost: 'जडान टुट्यो। आफ्नो नेटवर्क जाँच्नुहोस्।',
  connectionFailed: 'जोडिन सकिएन। कृपया फेरि प्रयास गर्नुहोस्।',
  screenShareDevBuildRequired: 'स्क्रिन सेयर गर्न एपको सबैभन्दा नयाँ संस्करण चाहिन्छ।',

  // Counts searches, not results: 3 reads "3 पटक खोजियो", searched three times.
  searchedQueries: (count) => `${count} पटक खोजियो`,
  ragMetadataOnly: 'खोजमा कागजातको माथिल्लो जानकारी मात्र भेटियो — जवाफ पूरै कागजातमा आधारित नहुन सक्छ।',

  // One form serves singular and plural.
  documents: (count) => `${count} कागजात`,
  allMeetings: 'सबै मिटिङ',
  // Nepali puts the verb last, so the name has to lead the phrase.
  removeItem: (name) => `${name} हटाउनुहोस्`,
  connectAccountHint: 'आफ्नो खाता जोड्न ट्याप गर्नुहोस्।',
  connect: 'जोड्नुहोस्',
  returnAfterConnecting: 'जोडेपछि यहाँ फर्केर “भयो” लेख्नुहोस्।',
} satisfies Translation<typeof getIosChatChromeCopy>;
