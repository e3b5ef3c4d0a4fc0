// What the simulated assistant says in the first conversation with a new user, in writing or in a call.

const ENGLISH = {
  greeting: 'Welcome to Marrowtide! What do you spend most of your time on?',
  // After an interrupted call.
  again: 'Welcome back! Shall I build your workspace now?',
  // The parameter is the app's display name, such as "Google Calendar", and not the lower-case
  // form that goes into the tool's arguments.
  offer: (app: string) => `Thank you. Tap Connect to link ${app}. Shall I build your workspace then?`,
  closing: 'Building it now.',
  context: { name: 'My work', description: 'What Marrowtide should know about your work' },
  recipes: [
    { title: 'Weekly update', description: 'Sum up my week in five points.' },
    { title: 'Draft a reply', description: 'Write a short, friendly reply to my latest message.' },
  ],
};

/**
 * Typing the values as `typeof ENGLISH` makes the compiler demand every text in each language, and
 * gives `offer` its parameter type. English has no entry because it is the fallback.
 */
const LINES = new Map<string, typeof ENGLISH>([
  [
    'hi',
    {
      greeting: 'Marrowtide में आपका स्वागत है! आपका ज़्यादातर समय किस काम में जाता है?',
      again: 'फिर से स्वागत है! क्या अब आपका वर्कस्पेस बना दूँ?',
      offer: (app) => `धन्यवाद। ${app} जोड़ने के लिए बटन दबाएँ। फिर आपका वर्कस्पेस बना दूँ?`,
      closing: 'अभी बनाते हैं।',
      context: { name: 'मेरा काम', description: 'आपके काम के बारे में जो Marrowtide को पता होना चाहिए' },
      recipes: [
        { title: 'साप्ताहिक अपडेट', description: 'मेरे हफ़्ते का सार पाँच बिंदुओं में लिखें।' },
        { title: 'जवाब का मसौदा', description: 'मेरे नए संदेश का छोटा और विनम्र जवाब लिखें।' },
      ],
    },
  ],
  [
    'ne',
    {
      greeting: 'Marrowtide मा स्वागत छ! तपाईंको धेरैजसो समय कुन काममा बित्छ?',
      again: 'फेरि स्वागत छ! अब तपाईंको वर्कस्पेस बनाऊँ?',
      offer: (app) => `धन्यवाद। ${app} जोड्न बटन थिच्नुहोस्। त्यसपछि तपाईंको वर्कस्पेस बनाऊँ?`,
      closing: 'अहिले बनाउँदै छु।',
      context: { name: 'मेरो काम', description: 'तपाईंको कामबारे Marrowtide ले जान्नुपर्ने कुरा' },
      recipes: [
        { title: 'साप्ताहिक अपडेट', description: 'मेरो हप्ताको सार पाँच बुँदामा लेख्नुहोस्।' },
        { title: 'जवाफको मस्यौदा', description: 'मेरो पछिल्लो सन्देशको छोटो र विनम्र जवाफ लेख्नुहोस्।' },
      ],
    },
  ],
  [
    'bn',
    {
      greeting: 'Marrowtide-এ স্বাগতম! আপনার বেশির ভাগ সময় কোন কাজে যায়?',
      again: 'আবার স্বাগতম! এখন আপনার ওয়ার্কস্পেস তৈরি করব?',
      offer: (app) => `ধন্যবাদ। ${app} যুক্ত করতে বোতামে চাপুন। তারপর আপনার ওয়ার্কস্পেস তৈরি করব?`,
      closing: 'এখনই তৈরি করছি।',
      context: { name: 'আমার কাজ', description: 'আপনার কাজ সম্পর্কে Marrowtide-এর যা জানা দরকার' },
      recipes: [
        { title: 'সাপ্তাহিক আপডেট', description: 'আমার সপ্তাহের সারাংশ পাঁচটি পয়েন্টে লিখুন।' },
        { title: 'উত্তরের খসড়া', description: 'আমার সর্বশেষ বার্তার একটি ছোট, আন্তরিক উত্তর লিখুন।' },
      ],
    },
  ],
]);

/**
 * The code must match a key exactly: "hi" finds the Hindi texts, but "hi-IN" gets the English
 * ones, like any language without an entry.
 */
export const textsIn = (languageCode: string) => LINES.get(languageCode) ?? ENGLISH;

/**
 * The order decides when a message names several apps: "Figma and Slack" gives Slack, which stands
 * earlier here. Gmail is missing because it is the fallback. A name may contain one space at most,
 * since `nextResponse` replaces only the first: "Google Drive" becomes "google_drive".
 */
const APPS = ['Slack', 'Notion', 'Google Calendar', 'Google Drive', 'GitHub', 'Figma', 'Outlook'];

/**
 * After the user's first message, suggests connecting the app that it names, or Gmail. After the second, creates the
 * workspace. The word "skip" ends the conversation.
 */
export function nextResponse(said: string[], languageCode: string) {
  // With no messages yet, this is an empty text, which names no app, so the result is the offer to
  // connect Gmail.
  const last = said.at(-1)?.toLowerCase() ?? '';
  const lines = textsIn(languageCode);
  // This comes before the count, so that the word works in any message. It must stand alone: "Skip
  // this" matches, "skipped" doesn't. It is the English word in every language.
  if (/\bskip\b/.test(last)) return { tool: 'end_discovery', args: { reason: 'Asked to skip' }, words: '👋' };
  // Only the number of messages counts, not what the second one says. Later messages get the same
  // result.
  if (said.length > 1)
    return { tool: 'generate_artifacts', args: { confidence: 'high' }, words: lines.closing };
  const name = APPS.find((app) => last.includes(app.toLowerCase())) ?? 'Gmail';
  return {
    tool: 'suggest_connection',
    args: { app: name.toLowerCase().replace(' ', '_') },
    words: lines.offer(name),
  };
}
