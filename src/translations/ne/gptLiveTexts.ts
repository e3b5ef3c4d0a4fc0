/*
 * Translates notices about a voice call into Nepali: rejected commands, connection and sending
 * failures, unavailable inputs and a call that has ended. The English message is the key and the
 * Nepali one its value.
 */
import type { Translation } from '@/i18n/copy';
import type { gptLiveTexts } from '@/voice/gpt/gptLiveTexts.copy';

/**
 * A key has to match the English source text exactly, punctuation included; editing “Voice
 * failed.” there without editing it here breaks the pairing. Product names stay in Latin script
 * inside the Nepali sentences.
 */
export default {
  'A voice command was rejected. Check the chat before relying on the answer.':
    'एउटा भ्वाइस कमान्ड अस्वीकार भयो। जवाफमा भर पर्नुअघि च्याट हेर्नुहोस्।',
  'Camera input is available with Gemini Live.': 'क्यामेरा इनपुट Gemini Live मा उपलब्ध छ।',
  'Could not establish an audio connection.': 'अडियो जडान हुन सकेन।',
  'Could not negotiate the voice connection.': 'भ्वाइस जडान सेटअप हुन सकेन।',
  'Could not send text to voice.': 'भ्वाइस कलमा पाठ पठाउन सकिएन।',
  'Could not send the voice update.': 'भ्वाइस अपडेट पठाउन सकिएन।',
  'Could not start GPT-Live.': 'GPT-Live सुरु गर्न सकिएन।',
  'Could not update voice sources.': 'भ्वाइसका स्रोत अपडेट गर्न सकिएन।',
  'GPT-Live needs a newer version of the app. Update from TestFlight, or switch to Gemini Live in Settings.':
    'GPT-Live का लागि एपको नयाँ संस्करण चाहिन्छ। TestFlight बाट अपडेट गर्नुहोस्, वा सेटिङमा Gemini Live छान्नुहोस्।',
  'Lookup sources': 'खोजका स्रोतहरू',
  'Screen sharing is available with Gemini Live.': 'स्क्रिन सेयरिङ Gemini Live मा उपलब्ध छ।',
  'The call has ended. Start a new one to continue.': 'कल अन्त्य भयो। जारी राख्न नयाँ कल सुरु गर्नुहोस्।',
  'Voice connection lost. Start a new call to continue.': 'भ्वाइस जडान टुट्यो। जारी राख्न नयाँ कल सुरु गर्नुहोस्।',
  'Voice failed.': 'भ्वाइस कलमा समस्या आयो।',
} satisfies Translation<typeof gptLiveTexts>;
