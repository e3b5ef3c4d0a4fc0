/*
 * Contains the Nepali text of a consent screen that explains which data AI services process and
 * asks the user to accept or decline. The keys are flat strings with a dotted prefix, not nested
 * objects, so 'data.audio.label' is one property name. Data kinds pair a label with a detail, and
 * providers pair a detail with a purpose. Type-only imports vanish at compile time, leaving the
 * object with no runtime dependencies.
 */
import type { getAIConsentCopy } from '@/auth/aiConsent.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Several statements appear more than once and have to change together: that AI companies do not
 * keep the data is said in both 'header.subtitle' and 'safe.notStored'. Declining has its own
 * confirmation text, which warns that the user will be signed out and offers going back or signing
 * out. A failed save of the consent and a failed sign-out have separate errors, since the user's
 * choice differs. The a11y entries spell out the action where the visible label is shorter, as
 * with 'legal.privacy' and 'a11y.privacy'.
 */
export default {
  'header.title': 'सुरु गर्नुअघि',
  'header.subtitle':
    'Marrowtide मा च्याट, ट्रान्सक्रिप्ट र खोजजस्ता सुविधा AI मोडेलले चलाउँछन्, त्यसैले तपाईंको डेटा तिनलाई पठाइन्छ। डेटा त्यही बेला प्रशोधन हुन्छ र AI कम्पनीहरूले कहिल्यै राख्दैनन्।',
  'section.processed': 'AI ले के-के प्रशोधन गर्छ',
  'section.providers': 'तपाईंको डेटा कसले प्रशोधन गर्छ',
  'section.safe': 'तपाईंको डेटा सुरक्षित छ',

  'data.messages.label': 'सन्देश र कुराकानी',
  'data.messages.detail': 'OpenRouter मार्फत AI मोडेल (OpenAI, Anthropic, Google) लाई पठाइन्छ',
  'data.documents.label': 'कागजात र तस्बिर',
  'data.documents.detail': 'तपाईंका फाइल बुझ्न OpenRouter का AI मोडेलले पढ्छन्',
  'data.audio.label': 'अडियो रेकर्डिङ',
  'data.audio.detail': 'ट्रान्सक्रिप्ट बनाउन Deepgram लाई पठाइन्छ, अनि मेटाइन्छ',
  'data.knowledge.label': 'नलेज बेसको सामग्री',
  'data.knowledge.detail': 'तपाईंका प्रश्नको जवाफ दिन OpenRouter को AI ले पढ्छ',
  'data.meetings.label': 'मिटिङका ट्रान्सक्रिप्ट',
  'data.meetings.detail': 'सारांश बनाउन OpenRouter को AI ले पढ्छ',

  'provider.openrouter.detail': 'OpenAI, Anthropic, Google र Meta सम्म पुर्‍याउँछ',
  'provider.openrouter.purpose': 'च्याटमा AI का जवाफ',
  'provider.deepgram.detail': 'अडियो रेकर्डिङ पाउँछ',
  'provider.deepgram.purpose': 'बोलेको कुरा लेखाइमा बदल्ने',
  'provider.fal.detail': 'प्रम्प्ट र नमुना तस्बिर पाउँछ',
  'provider.fal.purpose': 'तस्बिर र भिडियो बनाउने',
  'provider.exa.detail': 'खोजिएका शब्द पाउँछ',
  'provider.exa.purpose': 'वेबमा खोज र अनुसन्धान',
  'provider.composio.detail': 'कामका निर्देशन पाउँछ',
  'provider.composio.purpose': 'अरू एपसँग जोड्ने',

  'safe.notStored': 'AI कम्पनीहरूले कहिल्यै राख्दैनन्',
  'safe.encrypted': 'पठाउँदा इन्क्रिप्ट गरिन्छ',
  'safe.noTraining': 'AI मोडेल सिकाउन कहिल्यै प्रयोग हुँदैन',
  'safe.noSale': 'अरू कसैलाई कहिल्यै बेचिँदैन',

  'legal.intro': 'हामी तपाईंको डेटा कसरी सम्हाल्छौँ, थप पढ्नुहोस्:',
  'legal.privacy': 'गोपनीयता नीति',
  'a11y.privacy': 'गोपनीयता नीति खोल्नुहोस्',
  'legal.terms': 'सेवाका सर्तहरू',
  'a11y.terms': 'सेवाका सर्तहरू खोल्नुहोस्',

  'cta.accept': 'मञ्जुर छ, जारी राख्नुहोस्',
  'a11y.accept': 'AI प्रशोधन मञ्जुर गरी अगाडि बढ्नुहोस्',
  'a11y.submitting': 'तपाईंको जवाफ सेभ हुँदै छ',
  'cta.decline': 'पर्दैन, मलाई साइन आउट गर्नुहोस्',
  'a11y.decline': 'अस्वीकार गरी साइन आउट गर्नुहोस्',
  'status.signingOut': 'साइन आउट हुँदै छ…',

  'decline.title': 'पक्का अस्वीकार गर्ने?',
  'decline.message':
    'Marrowtide AI सेवाबिना चल्दैन: च्याट, तस्बिर बनाउने र अरू धेरै काम तिनैले गर्छन्। अस्वीकार गर्नुभयो भने हामी तपाईंलाई साइन आउट गर्नेछौँ।',
  'decline.goBack': 'फर्कनुहोस्',
  'decline.signOut': 'साइन आउट गर्नुहोस्',

  'error.save': 'तपाईंको सहमति सेभ गर्न सकिएन। कृपया फेरि प्रयास गर्नुहोस्।',
  'error.signOut': 'तपाईंलाई साइन आउट गर्न सकेनौँ। कृपया फेरि प्रयास गर्नुहोस्।',
  'error.retry': 'फेरि प्रयास',
  'a11y.retry': 'आफ्नो जवाफ फेरि पठाउनुहोस्',
} satisfies Translation<typeof getAIConsentCopy>;
