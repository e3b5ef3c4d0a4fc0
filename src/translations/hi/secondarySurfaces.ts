/*
 * Holds Hindi text for the canvas controls and the recipe icon and template pickers. Most entries
 * are fixed strings, while the line counter is a function because its noun changes with the
 * number.
 */
import type { Translation } from '@/i18n/copy';
import type { getIosSecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';

/**
 * Template entries sit under hyphenated identifiers such as 'blog-writer', which need quotes and
 * must not be translated. The name and description belong together under one identifier.
 */
export default {
  canvas: {
    add: 'जोड़ें',
    addLink: 'लिंक जोड़ें',
    removeLink: 'लिंक हटाएँ',
    cancel: 'रद्द करें',
    closeTab: 'टैब बंद करें',
    diagramError: 'यह डायग्राम नहीं बन सका',
    renderingDiagram: 'डायग्राम बन रहा है…',
    writeCode: 'कोड लिखें…',
    writeMarkdown: 'Markdown में लिखें…',
    // Hindi marks the plural here: 1 gives “1 लाइन”, while 3 gives “3 लाइनें”. Zero also takes the
    // plural branch, giving “0 लाइनें”.
    lineCount: (count) => `${count} ${count === 1 ? 'लाइन' : 'लाइनें'}`,
  },
  recipe: {
    chooseIcon: 'आइकन चुनें',
    selectedIcon: 'चुना गया आइकन',
    chooseTemplate: 'टेम्प्लेट चुनें',
    templateSubtitle: 'तैयार प्रॉम्प्ट से शुरू करें और उसे अपने हिसाब से बदलें',
    perfectPrompt: 'बेहतरीन प्रॉम्प्ट',
    preview: 'आकार',
    selection: 'फ़ॉर्मैट',
    value: 'संख्या',
    templates: {
      'blog-writer': { name: 'ब्लॉग लेखक', description: 'आपके अंदाज़ में, खोज में दिखने वाले लेख' },
      'code-reviewer': { name: 'कोड समीक्षक', description: 'गलतियाँ पकड़ें और कोड को साफ़ बनाएँ' },
      'market-analyst': { name: 'बाज़ार विश्लेषक', description: 'प्रतिस्पर्धी, रुझान और मौके' },
      'brand-namer': { name: 'ब्रांड नाम', description: 'याद रहने वाले नाम, टैगलाइन के साथ' },
      'slack-email-agent': { name: 'Slack से ईमेल', description: 'ज़रूरी मैसेज का सार ईमेल पर' },
      'meeting-summarizer': { name: 'मीटिंग सारांश', description: 'आपके नोट्स से फ़ैसले और अगले काम' },
    },
  },
} satisfies Translation<typeof getIosSecondarySurfacesCopy>;
