/*
 * Hindi text for the contexts tab: the list, relative times, errors, and the create and delete
 * dialogs. Functions receive finished numbers and names and just place them in a phrase; choosing
 * between minutes, hours and days is left to the caller.
 */
import type { getContextsTabCopy } from '@/contexts/contextsTab.copy';
import type { Translation } from '@/i18n/copy';

export default {
  title: 'संदर्भ',
  documentCount: (count) => `${count} दस्तावेज़`,
  justNow: 'अभी-अभी',
  yesterday: 'कल',
  // मिनट does not change with number, so 1 and 20 use one phrase.
  minutesAgo: (count) => `${count} मिनट पहले`,
  // The hour noun does change: 1 gives "1 घंटा पहले", 3 gives "3 घंटे पहले".
  hoursAgo: (count) => `${count} ${count === 1 ? 'घंटा' : 'घंटे'} पहले`,
  // दिन keeps its form, so there is no branch as there is for hours.
  daysAgo: (count) => `${count} दिन पहले`,
  menuShare: 'शेयर करें',
  menuDelete: 'मिटाएँ',
  contextActions: 'संदर्भ के विकल्प',
  community: 'समुदाय',
  browseMarketplaceDescription: 'दूसरों के प्रकाशित संदर्भ खोजें',
  errors: {
    title: 'कुछ गड़बड़ हो गई',
    load: 'आपके संदर्भ लोड नहीं हो सके',
    unequip: 'संदर्भ हटाया नहीं जा सका। फिर कोशिश करें।',
    create: 'संदर्भ बन नहीं सका। फिर कोशिश करें।',
    delete: 'संदर्भ मिटाया नहीं जा सका। फिर कोशिश करें।',
  },
  empty: {
    title: 'अपना पहला संदर्भ बनाएँ',
    description: 'दस्तावेज़ एक जगह रखें, फिर किसी भी चैट में @ लिखकर उनके बारे में पूछें।',
    action: 'संदर्भ बनाएँ',
  },
  delete: {
    title: 'संदर्भ मिटाएँ?',
    confirm: 'मिटाएँ',
    // Names the context in quotes and warns that its documents go too and cannot be recovered;
    // keep both warnings when rewording.
    message: (name) => `“${name}” और इसके सभी दस्तावेज़ मिट जाएँगे। इन्हें वापस नहीं लाया जा सकता।`,
  },
  create: {
    title: 'नया संदर्भ',
    action: 'संदर्भ बनाएँ',
    name: 'नाम',
    namePlaceholder: 'प्रोडक्ट रिसर्च',
    description: 'विवरण',
    descriptionPlaceholder: 'यह किस काम के लिए है? (वैकल्पिक)',
    icon: 'आइकन',
    color: 'रंग',
    selectIcon: (emoji) => `आइकन ${emoji}`,
    // Expects a readable colour name, since the value is inserted as it stands.
    selectColor: (name) => `रंग ${name}`,
  },
} satisfies Translation<typeof getContextsTabCopy>;
