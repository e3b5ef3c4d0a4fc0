/*
 * Holds the Nepali wording for choosing a model: search, filters, categories, attachment warnings,
 * favourites and a detail view. Texts are grouped by the part of the screen they serve, so the
 * same word can occur in several groups and is changed separately in each. Entries that need a
 * number or a name are functions returning the finished phrase, and the rest are plain strings.
 */
import type { Translation } from '@/i18n/copy';
import type { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';

/**
 * The satisfies check compares this object with the shape of getModelSelectorCopy and also gives
 * the unannotated parameters below their types. Keys such as image_gen and function_calling are
 * identifiers and stay as they are; only the label, supported and description texts are for
 * readers.
 */
export default {
  selector: {
    title: 'मोडेल छान्नुहोस्',
    close: 'मोडेलको सूची बन्द गर्नुहोस्',
    search: 'मोडेल खोज्नुहोस्…',
    // Nepali leaves the noun unchanged after a number, so one phrase serves every count: 40 gives
    // “सबै 40 मोडेलमा खोज्नुहोस्”. The number is inserted as it comes, without digit grouping.
    searchAll: (count) => `सबै ${count} मोडेलमा खोज्नुहोस्`,
    clearSearch: 'मोडेलको खोज हटाउनुहोस्',
    noFilterResults: 'छानिएका फिल्टरसँग कुनै मोडेल मिलेन',
    noMatches: 'तपाईंका फिल्टरसँग कुनै मोडेल मिलेन',
    noModels: 'कुनै मोडेल उपलब्ध छैन',
    info: 'जानकारी',
  },
  sections: {
    best: 'यो च्याटका लागि उत्तम',
    favorites: 'मनपर्ने',
    recent: 'हालै प्रयोग गरिएका',
    other: 'अन्य',
  },
  categories: {
    chat: 'च्याट',
    image: 'तस्बिर',
    video: 'भिडियो',
    audio: 'अडियो',
    music: 'सङ्गीत',
  },
  menus: {
    category: (name) => `मोडेलको श्रेणी: ${name}`,
    modelCount: (count) => `${count} मोडेल`,
    filters: 'क्षमताका फिल्टर',
    // Starts with the same words as filters and adds the number in use, so 2 gives “क्षमताका
    // फिल्टर, 2 सक्रिय”. Reword the two together, or the control changes its name once a filter is
    // on.
    activeFilters: (count) => `क्षमताका फिल्टर, ${count} सक्रिय`,
    noProviders: 'यो श्रेणीमा कुनै प्रदायक छैन',
  },
  attachments: {
    unnamed: 'संलग्न फाइल',
    several: (count) => `${count} संलग्न फाइल`,
    // Here count is the number of models that fail, not of attachments. This form says यो, for a
    // single attachment: 3 gives “3 ले यो पढ्न सक्दैनन्”.
    cannotReadIt: (count) => `${count} ले यो पढ्न सक्दैनन्`,
    // Same count of models, but यी refers to several attachments.
    cannotReadThem: (count) => `${count} ले यी पढ्न सक्दैनन्`,
    cannotReadNote: 'संलग्न फाइल पढ्न सक्दैन — पाठ मात्र',
  },
  badges: {
    default: 'डिफल्ट',
    active: 'सक्रिय',
  },
  actions: {
    // The particle लाई stands apart from the name, so a model name in Latin letters can go in
    // unchanged.
    addFavorite: (name) => `${name} लाई मनपर्नेमा थप्नुहोस्`,
    removeFavorite: (name) => `${name} लाई मनपर्नेबाट हटाउनुहोस्`,
    chooseModel: (name) => `${name} छान्नुहोस्`,
  },
  detail: {
    back: 'पछाडि',
    more: 'थप',
    less: 'कम',
    bestFor: 'यी कामका लागि उत्तम',
    capabilities: 'क्षमताहरू',
    technicalDetails: 'प्राविधिक विवरण',
    contextWindow: 'कन्टेक्स्ट विन्डो',
    maxOutput: 'अधिकतम आउटपुट',
    inputTypes: 'इनपुटका प्रकार',
    outputTypes: 'आउटपुटका प्रकार',
    // The size is placed as given, so any shortening must happen before the call: “200K” gives
    // “200K टोकन”.
    tokenCount: (size) => `${size} टोकन`,
    // Same wording as chooseModel in the actions group; keep the two alike.
    selectModel: (name) => `${name} छान्नुहोस्`,
    defaultModel: 'डिफल्ट मोडेल',
  },
  modalities: {
    text: 'पाठ',
    image: 'तस्बिर',
    audio: 'अडियो',
    video: 'भिडियो',
    file: 'फाइल',
  },
  useCases: {
    complexAnalysis: {
      label: 'जटिल विश्लेषण',
      description: 'धेरै चरणका समस्या, अनुसन्धान र गहिरो सोचाइ चाहिने काम',
    },
    imageUnderstanding: {
      label: 'तस्बिर बुझ्ने',
      description: 'फोटो, रेखाचित्र, स्क्रिनसट र सचित्र कागजातको विश्लेषण',
    },
    creativeImagery: {
      label: 'सिर्जनात्मक चित्र',
      description: 'कलाकृति, चित्रण र दृश्य अवधारणा बनाउने',
    },
    research: {
      label: 'लाइभ अनुसन्धान',
      description: 'ताजा जानकारी र समसामयिक घटनामा पहुँच',
    },
    longDocuments: {
      label: 'लामा कागजात',
      description: 'लामा कागजात, कोड समीक्षा र शोधपत्र पढ्ने',
    },
    coding: {
      label: 'कोडिङ',
      description: 'कोड लेख्ने, डिबग गर्ने र प्राविधिक समस्या सुल्झाउने',
    },
    generalChat: {
      label: 'सामान्य कुराकानी',
      description: 'दैनिक कुराकानी र छोटा प्रश्न',
    },
    writing: {
      label: 'लेखन',
      description: 'सिर्जनात्मक लेखन, सम्पादन र सामग्री निर्माण',
    },
    toolUse: {
      label: 'टुलसँग काम',
      description: 'फङ्सन चलाउने, API प्रयोग गर्ने र संरचित काम',
    },
  },
  capabilityDetails: {
    vision: {
      label: 'दृष्टि',
      supported: 'तस्बिर, स्क्रिनसट, रेखाचित्र र कागजात बुझेर विश्लेषण गर्न सक्छ',
    },
    reasoning: {
      label: 'गहिरो सोचाइ',
      supported: 'जटिल समस्यालाई चरणचरणमा सोचेर सुल्झाउँछ',
    },
    image_gen: {
      label: 'तस्बिर बनाउने',
      supported: 'वर्णनबाट तस्बिर, कलाकृति र दृश्य सामग्री बनाउन सक्छ',
    },
    video_gen: {
      label: 'भिडियो',
      supported: 'भिडियो बनाउन सक्छ',
    },
    audio_output: {
      label: 'अडियो',
      supported: 'अडियो आउटपुट — बोलेर सुनाउन सक्छ',
    },
    web_search: {
      label: 'वेब खोज',
      supported: 'इन्टरनेटबाट ताजा जानकारी ल्याउन सक्छ',
    },
    function_calling: {
      label: 'टुल र फङ्सन',
      supported: 'बाहिरी टुल र API चलाउन तथा संरचित काम गर्न सक्छ',
    },
  },
} satisfies Translation<typeof getModelSelectorCopy>;
