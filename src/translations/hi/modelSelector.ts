/*
 * Supplies the Hindi wording for choosing a model: search and filters, grouped lists, attachment
 * warnings, favourites, and a detail view of limits, uses and capabilities. Fixed labels are
 * strings, while sentences containing a name or count are functions that place the value where
 * Hindi grammar wants it.
 */
import type { Translation } from '@/i18n/copy';
import type { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';

/**
 * Keys under `capabilityDetails` mix single words with snake_case such as `image_gen` and
 * `function_calling`, whereas `useCases` uses camelCase. Both sets are identifiers, so keep their
 * spelling when editing the text. The capability texts are written as positive statements under
 * `supported`.
 */
export default {
  selector: {
    title: 'मॉडल चुनें',
    close: 'मॉडल की सूची बंद करें',
    search: 'मॉडल खोजें…',
    // The count sits between "सभी" and "मॉडल": 40 gives "सभी 40 मॉडल में खोजें".
    searchAll: (count) => `सभी ${count} मॉडल में खोजें`,
    clearSearch: 'मॉडल की खोज हटाएँ',
    noFilterResults: 'चुने गए फ़िल्टर से कोई मॉडल मेल नहीं खाता',
    noMatches: 'आपके फ़िल्टर से कोई मॉडल मेल नहीं खाता',
    noModels: 'कोई मॉडल उपलब्ध नहीं है',
    info: 'जानकारी',
  },
  sections: {
    best: 'इस चैट के लिए सबसे अच्छे',
    favorites: 'पसंदीदा',
    recent: 'हाल में इस्तेमाल किए गए',
    other: 'अन्य',
  },
  categories: {
    chat: 'चैट',
    image: 'इमेज',
    video: 'वीडियो',
    audio: 'ऑडियो',
    music: 'संगीत',
  },
  menus: {
    category: (name) => `मॉडल की श्रेणी: ${name}`,
    // "मॉडल" has the same form for one and many here, so no plural branch is needed.
    modelCount: (count) => `${count} मॉडल`,
    filters: 'क्षमता के फ़िल्टर',
    // The count follows the filter label so that the label still comes first: 2 gives "क्षमता के
    // फ़िल्टर, 2 चालू".
    activeFilters: (count) => `क्षमता के फ़िल्टर, ${count} चालू`,
    noProviders: 'इस श्रेणी में कोई प्रोवाइडर नहीं है',
  },
  attachments: {
    unnamed: 'अटैचमेंट',
    several: (count) => `${count} अटैचमेंट`,
    // Here the count is of those that cannot read the attachment, not of attachments; "इसे" refers
    // to a single one.
    cannotReadIt: (count) => `${count} इसे नहीं पढ़ सकते`,
    // Same count, but "इन्हें" refers to several attachments. The pronoun depends on the number of
    // attachments, which is not passed in, so choosing between the two functions is left to the
    // caller.
    cannotReadThem: (count) => `${count} इन्हें नहीं पढ़ सकते`,
    cannotReadNote: 'अटैचमेंट नहीं पढ़ सकता — सिर्फ़ टेक्स्ट',
  },
  badges: {
    default: 'डिफ़ॉल्ट',
    active: 'चालू',
  },
  actions: {
    // "को" marks the model as the object, so the name must come first; the counterpart for removal
    // uses "से" for the list it leaves.
    addFavorite: (name) => `${name} को पसंदीदा में जोड़ें`,
    removeFavorite: (name) => `${name} को पसंदीदा से हटाएँ`,
    chooseModel: (name) => `${name} चुनें`,
  },
  detail: {
    back: 'वापस',
    more: 'और देखें',
    less: 'कम देखें',
    bestFor: 'इनके लिए सबसे अच्छा',
    capabilities: 'क्षमताएँ',
    technicalDetails: 'तकनीकी जानकारी',
    contextWindow: 'कॉन्टेक्स्ट विंडो',
    maxOutput: 'अधिकतम आउटपुट',
    inputTypes: 'इनपुट के प्रकार',
    outputTypes: 'आउटपुट के प्रकार',
    // The size is inserted as given, without rounding or digit grouping, so any shortening must
    // happen beforehand: "128K" gives "128K टोकन".
    tokenCount: (size) => `${size} टोकन`,
    selectModel: (name) => `${name} चुनें`,
    defaultModel: 'डिफ़ॉल्ट मॉडल',
  },
  modalities: {
    text: 'टेक्स्ट',
    image: 'इमेज',
    audio: 'ऑडियो',
    video: 'वीडियो',
    file: 'फ़ाइल',
  },
  useCases: {
    complexAnalysis: {
      label: 'जटिल विश्लेषण',
      description: 'कई चरणों वाली समस्याएँ, रिसर्च और गहरी सोच के काम',
    },
    imageUnderstanding: {
      label: 'इमेज समझना',
      description: 'फ़ोटो, डायग्राम, स्क्रीनशॉट और चित्रों वाले दस्तावेज़ों का विश्लेषण',
    },
    creativeImagery: {
      label: 'रचनात्मक चित्र',
      description: 'कलाकृतियाँ, इलस्ट्रेशन और विज़ुअल कॉन्सेप्ट बनाना',
    },
    research: {
      label: 'लाइव रिसर्च',
      description: 'ताज़ा जानकारी और मौजूदा घटनाओं तक पहुँच',
    },
    longDocuments: {
      label: 'लंबे दस्तावेज़',
      description: 'लंबे दस्तावेज़, कोड रिव्यू और शोध-पत्र पढ़ना',
    },
    coding: {
      label: 'कोडिंग',
      description: 'कोड लिखना, डीबग करना और तकनीकी समस्याएँ सुलझाना',
    },
    generalChat: {
      label: 'आम बातचीत',
      description: 'रोज़मर्रा की बातचीत और छोटे सवाल',
    },
    writing: {
      label: 'लेखन',
      description: 'रचनात्मक लेखन, संपादन और सामग्री बनाना',
    },
    toolUse: {
      label: 'टूल के साथ काम',
      description: 'फ़ंक्शन चलाना, API इस्तेमाल करना और व्यवस्थित काम',
    },
  },
  capabilityDetails: {
    vision: {
      label: 'विज़न',
      supported: 'इमेज, स्क्रीनशॉट, डायग्राम और दस्तावेज़ समझकर उनका विश्लेषण कर सकता है',
    },
    reasoning: {
      label: 'गहरी सोच',
      supported: 'जटिल समस्याओं को एक-एक चरण सोचकर सुलझाता है',
    },
    image_gen: {
      label: 'इमेज बनाना',
      supported: 'विवरण से इमेज, कलाकृतियाँ और विज़ुअल बना सकता है',
    },
    video_gen: {
      label: 'वीडियो',
      supported: 'वीडियो बना सकता है',
    },
    audio_output: {
      label: 'ऑडियो',
      supported: 'ऑडियो आउटपुट — बोलकर सुना सकता है',
    },
    web_search: {
      label: 'वेब खोज',
      supported: 'इंटरनेट से ताज़ा जानकारी ला सकता है',
    },
    function_calling: {
      label: 'टूल और फ़ंक्शन',
      supported: 'बाहरी टूल और API इस्तेमाल कर सकता है और व्यवस्थित काम कर सकता है',
    },
  },
} satisfies Translation<typeof getModelSelectorCopy>;
