/*
 * Hindi wording for the consent step shown before AI features are used. It explains which data is
 * processed, which providers receive it and what is promised about its handling, then offers
 * acceptance or refusal. Refusing leads to a confirmation that warns of being signed out, and
 * separate error texts cover a consent that could not be saved and a sign-out that failed.
 */
import type { getAIConsentCopy } from '@/auth/aiConsent.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The object is flat: the dots are part of each key and do not stand for nesting. Entries belong
 * together by prefix, so each data topic has a label and a detail, and each provider a detail and
 * a purpose. The a11y texts are fuller versions for controls whose visible text is short, such as
 * a11y.accept beside cta.accept, and should change with them. The sentences on storage,
 * encryption, training and sale are statements to the user, so alter their meaning only together
 * with the source copy.
 */
export default {
  'header.title': 'शुरू करने से पहले',
  'header.subtitle':
    'Marrowtide में चैट, ट्रांसक्रिप्ट और खोज जैसी सुविधाएँ AI मॉडलों से चलती हैं, इसलिए आपका डेटा उन्हें भेजा जाता है। वह उसी समय प्रोसेस होता है और AI कंपनियाँ उसे कभी सेव नहीं करतीं।',
  'section.processed': 'AI क्या-क्या प्रोसेस करता है',
  'section.providers': 'आपका डेटा कौन प्रोसेस करता है',
  'section.safe': 'आपका डेटा सुरक्षित है',

  'data.messages.label': 'मैसेज और बातचीत',
  'data.messages.detail': 'OpenRouter के ज़रिए AI मॉडलों (OpenAI, Anthropic, Google) को भेजी जाती है',
  'data.documents.label': 'दस्तावेज़ और इमेज',
  'data.documents.detail': 'OpenRouter के AI मॉडल इन्हें पढ़कर आपकी फ़ाइलें समझते हैं',
  'data.audio.label': 'ऑडियो रिकॉर्डिंग',
  'data.audio.detail': 'ट्रांसक्रिप्ट बनाने के लिए Deepgram को भेजी जाती है, फिर मिटा दी जाती है',
  'data.knowledge.label': 'नॉलेज बेस की सामग्री',
  'data.knowledge.detail': 'आपके सवालों का जवाब देने के लिए OpenRouter का AI इसे पढ़ता है',
  'data.meetings.label': 'मीटिंग की ट्रांसक्रिप्ट',
  'data.meetings.detail': 'सारांश बनाने के लिए OpenRouter का AI इसे पढ़ता है',

  'provider.openrouter.detail': 'OpenAI, Anthropic, Google और Meta तक पहुँचाता है',
  'provider.openrouter.purpose': 'चैट में AI के जवाब',
  'provider.deepgram.detail': 'ऑडियो रिकॉर्डिंग पाता है',
  'provider.deepgram.purpose': 'बोली हुई बात को लिखना',
  'provider.fal.detail': 'प्रॉम्प्ट और नमूने की इमेज पाता है',
  'provider.fal.purpose': 'इमेज और वीडियो बनाना',
  'provider.exa.detail': 'खोजे गए शब्द पाता है',
  'provider.exa.purpose': 'वेब पर खोज और रिसर्च',
  'provider.composio.detail': 'काम के निर्देश पाता है',
  'provider.composio.purpose': 'दूसरे ऐप से जोड़ना',

  'safe.notStored': 'AI कंपनियाँ इसे कभी सेव नहीं करतीं',
  'safe.encrypted': 'भेजते समय एन्क्रिप्ट रहता है',
  'safe.noTraining': 'AI मॉडलों की ट्रेनिंग में कभी नहीं लगता',
  'safe.noSale': 'किसी और को कभी बेचा नहीं जाता',

  'legal.intro': 'हम आपका डेटा कैसे सँभालते हैं, विस्तार से पढ़ें:',
  'legal.privacy': 'गोपनीयता नीति',
  'a11y.privacy': 'गोपनीयता नीति खोलें',
  'legal.terms': 'सेवा की शर्तें',
  'a11y.terms': 'सेवा की शर्तें खोलें',

  'cta.accept': 'मंज़ूर है, जारी रखें',
  'a11y.accept': 'AI प्रोसेसिंग मंज़ूर करें और जारी रखें',
  'a11y.submitting': 'आपका जवाब सेव हो रहा है',
  'cta.decline': 'नहीं, मुझे साइन आउट कर दें',
  'a11y.decline': 'मना करें और साइन आउट करें',
  'status.signingOut': 'साइन आउट हो रहा है…',

  'decline.title': 'पक्का मना करना है?',
  'decline.message':
    'Marrowtide AI सेवाओं के बिना नहीं चलता: चैट, इमेज बनाना और बहुत कुछ उन्हीं से होता है। मना करने पर हम आपको साइन आउट कर देंगे।',
  'decline.goBack': 'वापस जाएँ',
  'decline.signOut': 'साइन आउट करें',

  'error.save': 'आपकी सहमति सेव नहीं हो सकी। कृपया फिर कोशिश करें।',
  'error.signOut': 'हम आपको साइन आउट नहीं कर पाए। कृपया फिर कोशिश करें।',
  'error.retry': 'फिर कोशिश करें',
  'a11y.retry': 'अपना जवाब फिर से भेजें',
} satisfies Translation<typeof getAIConsentCopy>;
