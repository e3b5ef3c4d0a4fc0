/*
 * Hindi text for linking outside apps and browsing them by category. The top-level functions place
 * an app name in front of the action, and the marketplace group holds search, filter and
 * empty-result wording. Category keys are identifiers; those with a hyphen need quotes.
 */
import type { Translation } from '@/i18n/copy';
import type { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';

export default {
  // With "Slack" this gives "Slack कनेक्ट करें", the verb coming last.
  connectApp: (name) => `${name} कनेक्ट करें`,
  disconnectApp: (name) => `${name} डिस्कनेक्ट करें`,
  // Adds को after the name because the app is the object of the connecting that is being stopped.
  cancelConnection: (name) => `${name} को कनेक्ट करना रोकें`,
  closePage: 'कनेक्ट हो गया? Marrowtide पर लौटने के लिए यह पेज बंद करें।',
  disconnect: 'डिस्कनेक्ट करें',
  pending: 'अधूरा',
  refresh: 'रीफ़्रेश करें',
  marketplace: {
    title: 'कनेक्ट किए गए टूल',
    close: 'कनेक्ट किए गए टूल बंद करें',
    searchPlaceholder: 'ऐप खोजें',
    integrations: 'ऐप की श्रेणियाँ',
    filters: {
      connected: 'कनेक्टेड',
      clear: 'खोज हटाएँ',
    },
    categoryLabels: {
      all: 'सभी श्रेणियाँ',
      productivity: 'उत्पादकता',
      communication: 'संचार',
      'developer-tools': 'डेवलपर टूल',
      'project-management': 'प्रोजेक्ट प्रबंधन',
      storage: 'स्टोरेज',
      crm: 'ग्राहक संबंध',
      social: 'सोशल मीडिया',
      design: 'डिज़ाइन',
      support: 'ग्राहक सहायता',
      finance: 'वित्त',
    },
    // The raw count is ignored since ऐप is the same for one or many; the formatted string is
    // printed untouched.
    results: (_count, formatted) => `${formatted} ऐप`,
    failedToLoad: 'ऐप लोड नहीं हो सके।',
    noToolsFound: 'कोई ऐप नहीं मिला',
    // Quotation marks keep the search text apart from the Hindi around it.
    noResultsFor: (search) => `“${search}” का कोई नतीजा नहीं।`,
    noToolsInCategory: 'इस श्रेणी में अभी कोई ऐप नहीं है।',
  },
} satisfies Translation<typeof getConnectedAppsCopy>;
