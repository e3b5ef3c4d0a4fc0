/*
 * Hindi text for voice-call problems and limits, keyed by the full English sentence. An altered
 * key no longer lines up with gptLiveTexts, which satisfies checks at compile time. Feature names
 * stay in Latin script so that they match the names people look for in settings.
 */
import type { Translation } from '@/i18n/copy';
import type { gptLiveTexts } from '@/voice/gpt/gptLiveTexts.copy';

/**
 * Several messages pair a cause with a next step, such as starting a new call or switching the
 * voice mode; keep both halves. Connection, text, update and source failures have separate
 * sentences, so they should remain distinguishable in Hindi.
 */
export default {
  'A voice command was rejected. Check the chat before relying on the answer.':
    'एक वॉइस कमांड स्वीकार नहीं हुई। जवाब पर भरोसा करने से पहले चैट देख लें।',
  'Camera input is available with Gemini Live.': 'कैमरा इनपुट Gemini Live के साथ उपलब्ध है।',
  'Could not establish an audio connection.': 'ऑडियो कनेक्शन नहीं बन सका।',
  'Could not negotiate the voice connection.': 'वॉइस कनेक्शन सेटअप नहीं हो सका।',
  'Could not send text to voice.': 'टेक्स्ट वॉइस कॉल में नहीं भेजा जा सका।',
  'Could not send the voice update.': 'वॉइस अपडेट नहीं भेजा जा सका।',
  'Could not start GPT-Live.': 'GPT-Live शुरू नहीं हो सका।',
  'Could not update voice sources.': 'वॉइस के स्रोत अपडेट नहीं हो सके।',
  'GPT-Live needs a newer version of the app. Update from TestFlight, or switch to Gemini Live in Settings.':
    'GPT-Live के लिए ऐप का नया वर्शन चाहिए। TestFlight से अपडेट करें, या सेटिंग में Gemini Live चुनें।',
  'Lookup sources': 'खोज के स्रोत',
  'Screen sharing is available with Gemini Live.': 'स्क्रीन शेयरिंग Gemini Live के साथ उपलब्ध है।',
  'The call has ended. Start a new one to continue.': 'कॉल समाप्त हो गई है। जारी रखने के लिए नई कॉल शुरू करें।',
  'Voice connection lost. Start a new call to continue.': 'वॉइस कनेक्शन टूट गया। जारी रखने के लिए नई कॉल शुरू करें।',
  'Voice failed.': 'वॉइस कॉल में गड़बड़ी हुई।',
} satisfies Translation<typeof gptLiveTexts>;
