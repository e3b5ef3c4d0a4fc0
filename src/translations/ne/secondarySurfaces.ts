/*
 * Collects Nepali texts for two areas, a canvas editor and a recipe form with ready-made
 * templates.
 */
import type { Translation } from '@/i18n/copy';
import type { getIosSecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';

/**
 * Template keys such as 'blog-writer' are identifiers, quoted because of the hyphen; only name and
 * description are shown text. In the recipe group, preview, selection and value hold the words for
 * size, format and number, so go by the text and not by the key when rewording them.
 */
export default {
  canvas: {
    add: 'थप्नुहोस्',
    addLink: 'लिङ्क थप्नुहोस्',
    removeLink: 'लिङ्क हटाउनुहोस्',
    cancel: 'रद्द गर्नुहोस्',
    closeTab: 'ट्याब बन्द गर्नुहोस्',
    diagramError: 'यो रेखाचित्र बनाउन सकिएन',
    renderingDiagram: 'रेखाचित्र बन्दै छ…',
    writeCode: 'कोड लेख्नुहोस्…',
    writeMarkdown: 'Markdown मा लेख्नुहोस्…',
    // One form serves every count, as the noun does not change: 1 gives “1 लाइन”, 12 gives “12
    // लाइन”.
    lineCount: (count) => `${count} लाइन`,
  },
  recipe: {
    chooseIcon: 'आइकन छान्नुहोस्',
    selectedIcon: 'छानिएको आइकन',
    chooseTemplate: 'टेम्प्लेट छान्नुहोस्',
    templateSubtitle: 'तयारी प्रम्प्टबाट सुरु गरेर आफूलाई चाहिएजस्तो बनाउनुहोस्',
    perfectPrompt: 'उत्कृष्ट प्रम्प्ट',
    preview: 'आकार',
    selection: 'ढाँचा',
    value: 'सङ्ख्या',
    templates: {
      'blog-writer': { name: 'ब्लग लेखक', description: 'तपाईंकै शैलीमा, खोजमा भेटिने लेख' },
      'code-reviewer': { name: 'कोड समीक्षक', description: 'गल्ती पत्ता लगाउनुहोस्, कोड सफा बनाउनुहोस्' },
      'market-analyst': { name: 'बजार विश्लेषक', description: 'प्रतिस्पर्धी, प्रवृत्ति र अवसर' },
      'brand-namer': { name: 'ब्रान्ड नाम', description: 'सम्झिरहने नाम, ट्यागलाइनसहित' },
      'slack-email-agent': { name: 'Slack बाट इमेल', description: 'जरुरी सन्देशको सार इमेलमा' },
      'meeting-summarizer': { name: 'मिटिङ सारांश', description: 'तपाईंका नोटबाट निर्णय र गर्नुपर्ने काम' },
    },
  },
} satisfies Translation<typeof getIosSecondarySurfacesCopy>;
