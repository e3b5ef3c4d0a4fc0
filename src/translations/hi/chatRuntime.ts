import type { ChatRuntimeTexts } from '@/i18n/chatRuntime.copy';

const texts: ChatRuntimeTexts = {
  'research.starting': 'गहरी रिसर्च शुरू हो रही है…',
  'research.searching': 'वेब पर खोज रहा है…',
  'research.searchingQuery': 'खोज रहा है: {{query}}',
  'research.collecting': 'स्रोत जुटा रहा है…',
  'research.found': 'एक स्रोत मिला',
  'research.foundTitle': 'मिला: {{title}}',
  'research.analyzing': 'स्रोतों का विश्लेषण कर रहा है…',
  'research.synthesizing': 'नतीजे जोड़ रहा है…',
  'research.complete': 'रिसर्च पूरी हुई',
  'research.failed': 'रिसर्च नहीं हो सकी',
  'research.processing': 'काम चल रहा है…',
  'research.sourcesFound': '{{count}} स्रोत मिले',
  'research.activity': 'गतिविधि',
  'research.sources': 'स्रोत ({{count}})',
  'research.viewAll': 'सभी {{count}} स्रोत देखें',
  'research.completeIncluded': 'रिसर्च पूरी हुई — नतीजे जवाब में शामिल हैं',
  'agent.service': 'सेवा',
  'voice.permissionTitle': 'माइक्रोफ़ोन की अनुमति',
  'voice.permissionBody': 'बोलकर लिखने के लिए माइक्रोफ़ोन की अनुमति दें।',
  'voice.openSettings': 'सेटिंग खोलें',
  'voice.record': 'वॉइस मैसेज रिकॉर्ड करें',
  'voice.endedTitle': 'बोलकर लिखना रुक गया',
  'voice.endedBody': 'अब तक आपने जो कहा, वह लिखा जा रहा है। जारी रखने के लिए माइक्रोफ़ोन पर टैप करें।',
};

export default texts;
