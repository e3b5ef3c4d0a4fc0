/*
 * Hindi text for the surroundings of a chat: live voice controls, agent activity, connection
 * problems, search results and account linking. Most entries are fixed strings; the functions
 * insert a count or a name where Hindi word order wants it. None of them formats its number, so
 * digits appear just as JavaScript converts them.
 */
import type { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import type { Translation } from '@/i18n/copy';

export default {
  scrollToBottom: 'सबसे नीचे जाएँ',

  liveVoice: 'लाइव वॉइस',
  speaking: 'बोल रहा है…',
  muted: 'म्यूट है',
  listening: 'सुन रहा है…',
  openLiveVoice: 'लाइव वॉइस खोलें',
  muteMicrophone: 'माइक्रोफ़ोन म्यूट करें',
  unmuteMicrophone: 'माइक्रोफ़ोन अनम्यूट करें',
  endVoiceSession: 'वॉइस बातचीत खत्म करें',

  agentThinking: 'सोच रहा है',
  agentAnalyzing: 'विश्लेषण कर रहा है',
  agentPlanning: 'प्लान बना रहा है',
  agentResponding: 'जवाब दे रहा है',

  reconnectFailed: 'फिर से कनेक्ट नहीं हो सका। कृपया फिर कोशिश करें।',
  liveSessionExpired: 'लाइव बातचीत का समय खत्म हो गया। जारी रखने के लिए फिर से कनेक्ट करें।',
  liveDevBuildRequired: 'लाइव मोड के लिए ऐप का सबसे नया वर्शन चाहिए।',
  connectionLost: 'कनेक्शन टूट गया। अपना नेटवर्क जाँचें।',
  connectionFailed: 'कनेक्ट नहीं हो सका। कृपया फिर कोशिश करें।',
  screenShareDevBuildRequired: 'स्क्रीन शेयर करने के लिए ऐप का सबसे नया वर्शन चाहिए।',

  // Phrased as "searched N times", which avoids a plural noun: 1 gives "1 बार खोजा गया", 3 gives
  // "3 बार खोजा गया".
  searchedQueries: (count) => `${count} बार खोजा गया`,
  ragMetadataOnly: 'खोज में दस्तावेज़ की सिर्फ़ ऊपरी जानकारी मिली — हो सकता है जवाब पूरे दस्तावेज़ पर आधारित न हो।',

  // दस्तावेज़ is the same in singular and plural here, so the count is simply prefixed.
  documents: (count) => `${count} दस्तावेज़`,
  allMeetings: 'सभी मीटिंग',
  // Hindi puts the verb last, so the name leads: "Notes" gives "Notes हटाएँ".
  removeItem: (name) => `${name} हटाएँ`,
  connectAccountHint: 'अपना खाता कनेक्ट करने के लिए टैप करें।',
  connect: 'कनेक्ट करें',
  returnAfterConnecting: 'कनेक्ट करने के बाद वापस आकर “हो गया” लिखें।',
} satisfies Translation<typeof getIosChatChromeCopy>;
