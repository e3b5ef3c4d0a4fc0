/*
 * Holds the Nepali copy for a list of contexts: age labels, error and empty states, and the create
 * and delete dialogs. Wording that carries a count or a name is built by small functions.
 */
import type { getContextsTabCopy } from '@/contexts/contextsTab.copy';
import type { Translation } from '@/i18n/copy';

export default {
  title: 'सन्दर्भहरू',
  // The noun keeps one form after a number, so 1 gives “1 कागजात” and 5 gives “5 कागजात” without a
  // plural branch.
  documentCount: (count) => `${count} कागजात`,
  justNow: 'भर्खरै',
  yesterday: 'हिजो',
  // अघि is joined to the unit with no space: 5 gives “5 मिनेटअघि”.
  minutesAgo: (count) => `${count} मिनेटअघि`,
  hoursAgo: (count) => `${count} घण्टाअघि`,
  daysAgo: (count) => `${count} दिनअघि`,
  menuShare: 'सेयर गर्नुहोस्',
  menuDelete: 'मेटाउनुहोस्',
  contextActions: 'सन्दर्भका विकल्प',
  community: 'समुदाय',
  browseMarketplaceDescription: 'अरूले प्रकाशित गरेका सन्दर्भ खोज्नुहोस्',
  errors: {
    title: 'केही गडबड भयो',
    load: 'तपाईंका सन्दर्भ लोड गर्न सकिएन',
    unequip: 'सन्दर्भ हटाउन सकिएन। फेरि प्रयास गर्नुहोस्।',
    create: 'सन्दर्भ बनाउन सकिएन। फेरि प्रयास गर्नुहोस्।',
    delete: 'सन्दर्भ मेटाउन सकिएन। फेरि प्रयास गर्नुहोस्।',
  },
  empty: {
    title: 'आफ्नो पहिलो सन्दर्भ बनाउनुहोस्',
    description: 'कागजात एकै ठाउँमा राख्नुहोस्, अनि कुनै पनि च्याटमा @ लेखेर तिनबारे सोध्नुहोस्।',
    action: 'सन्दर्भ बनाउनुहोस्',
  },
  delete: {
    title: 'सन्दर्भ मेटाउने?',
    confirm: 'मेटाउनुहोस्',
    // The quotes set the name apart from the particle र that follows; an empty name would leave “”
    // in the sentence.
    message: (name) => `“${name}” र यसका सबै कागजात मेटिनेछन्। फर्काउन सकिँदैन।`,
  },
  create: {
    title: 'नयाँ सन्दर्भ',
    action: 'सन्दर्भ बनाउनुहोस्',
    name: 'नाम',
    namePlaceholder: 'उत्पादन अनुसन्धान',
    description: 'विवरण',
    descriptionPlaceholder: 'यो केका लागि हो? (ऐच्छिक)',
    icon: 'आइकन',
    color: 'रङ',
    selectIcon: (emoji) => `आइकन ${emoji}`,
    selectColor: (name) => `रङ ${name}`,
  },
} satisfies Translation<typeof getContextsTabCopy>;
