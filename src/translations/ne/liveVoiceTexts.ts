/*
 * Gives Nepali wording for a live voice conversation: its status while responding or reconnecting,
 * a lost session, and what happens to words that could not be saved. English sentences are the
 * keys.
 */
import type { Translation } from '@/i18n/copy';
import type { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';

/**
 * Words such as “isn’t” and “couldn’t” in the keys use the curly apostrophe; typing a straight one
 * creates a different key. Two save failures are kept apart: in one the text waits on the device
 * and reaches its chat once the connection returns, in the other the chat doesn't take it and the
 * user is told to copy the words.
 */
export default {
  'End the active voice call first.': 'पहिले चलिरहेको भ्वाइस कल अन्त्य गर्नुहोस्।',
  'GPT-Live needs a rebuilt app — this call is using Gemini Live. Update from TestFlight, or pick Gemini Live in Settings to hide this.':
    'GPT-Live का लागि एपको नयाँ संस्करण चाहिन्छ — यो कल Gemini Live मा चलिरहेको छ। TestFlight बाट अपडेट गर्नुहोस्, वा यो सन्देश हटाउन सेटिङमा Gemini Live छान्नुहोस्।',
  'Responding…': 'जवाफ दिँदै छ…',
  'Reconnecting…': 'फेरि जडान हुँदै छ…',
  'Session lost': 'कुराकानी टुट्यो',
  'The live session dropped. Tap to reconnect.': 'लाइभ कुराकानी टुट्यो। फेरि जोडिन ट्याप गर्नुहोस्।',
  'Voice Conversation': 'भ्वाइस कुराकानी',
  'Your conversation isn’t in its chat yet': 'तपाईंको कुराकानी अझै च्याटमा पुगेको छैन',
  'It couldn’t be saved just now. It is kept on this device, and goes into its chat as soon as the connection is back.':
    'यसलाई अहिले सेभ गर्न सकिएन। यो यही डिभाइसमा राखिएको छ, र जडान फर्कनेबित्तिकै आफ्नो च्याटमा आउनेछ।',
  'Your voice conversation couldn’t be saved': 'तपाईंको भ्वाइस कुराकानी सेभ गर्न सकिएन',
  'Its chat doesn’t take it. The words are kept on this device: copy them to put them elsewhere.':
    'त्यसको च्याटले यो लिएन। सबै शब्द यही डिभाइसमा राखिएका छन्: अन्यत्र राख्न तिनलाई कपी गर्नुहोस्।',
  'Your voice call has ended': 'तपाईंको भ्वाइस कल अन्त्य भयो',
  'The recording needs the microphone. What was said goes into the call’s chat.':
    'रेकर्डिङलाई माइक्रोफोन चाहिन्छ। भएको कुराकानी कलको च्याटमा जानेछ।',
} satisfies Translation<typeof liveVoiceTexts>;
