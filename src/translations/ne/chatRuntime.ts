import type { ChatRuntimeTexts } from '@/i18n/chatRuntime.copy';

const texts: ChatRuntimeTexts = {
  'research.starting': 'गहिरो अनुसन्धान सुरु हुँदै छ…',
  'research.searching': 'वेबमा खोज्दै छ…',
  'research.searchingQuery': 'खोज्दै छ: {{query}}',
  'research.collecting': 'स्रोत जम्मा गर्दै छ…',
  'research.found': 'एउटा स्रोत भेटियो',
  'research.foundTitle': 'भेटियो: {{title}}',
  'research.analyzing': 'स्रोतको विश्लेषण गर्दै छ…',
  'research.synthesizing': 'निष्कर्ष मिलाउँदै छ…',
  'research.complete': 'अनुसन्धान पूरा भयो',
  'research.failed': 'अनुसन्धान हुन सकेन',
  'research.processing': 'काम हुँदै छ…',
  'research.sourcesFound': '{{count}} वटा स्रोत भेटिए',
  'research.activity': 'गतिविधि',
  'research.sources': 'स्रोत ({{count}})',
  'research.viewAll': 'सबै {{count}} वटा स्रोत हेर्नुहोस्',
  'research.completeIncluded': 'अनुसन्धान पूरा भयो — नतिजा जवाफमा समावेश छ',
  'agent.service': 'सेवा',
  'voice.permissionTitle': 'माइक्रोफोनको अनुमति',
  'voice.permissionBody': 'बोलेर लेख्न माइक्रोफोनको अनुमति दिनुहोस्।',
  'voice.openSettings': 'सेटिङ खोल्नुहोस्',
  'voice.record': 'भ्वाइस सन्देश रेकर्ड गर्नुहोस्',
  'voice.endedTitle': 'बोलेर लेख्ने काम रोकियो',
  'voice.endedBody': 'अहिलेसम्म तपाईंले भनेको कुरा लेखिँदै छ। जारी राख्न माइक्रोफोनमा ट्याप गर्नुहोस्।',
};

export default texts;
