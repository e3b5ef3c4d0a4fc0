/*
 * Translates live voice call messages into Hindi, keyed by the English sentence. They cover
 * connection state, a lost session, and what happens to a conversation that has not reached its
 * chat.
 */
import type { Translation } from '@/i18n/copy';
import type { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';

/**
 * Several keys contain a typographic apostrophe (’), as in 'isn’t'; typing a straight one creates
 * a different key. The two save failures must stay distinct: one promises that the words will
 * reach the chat once the connection returns, the other says the chat does not take them and tells
 * the user to copy them.
 */
export default {
  'End the active voice call first.': 'पहले चल रही वॉइस कॉल खत्म करें।',
  'GPT-Live needs a rebuilt app — this call is using Gemini Live. Update from TestFlight, or pick Gemini Live in Settings to hide this.':
    'GPT-Live के लिए ऐप का नया वर्शन चाहिए — यह कॉल Gemini Live पर चल रही है। TestFlight से अपडेट करें, या यह मैसेज हटाने के लिए सेटिंग में Gemini Live चुनें।',
  'Responding…': 'जवाब दे रहा है…',
  'Reconnecting…': 'फिर से कनेक्ट हो रहा है…',
  'Session lost': 'बातचीत टूट गई',
  'The live session dropped. Tap to reconnect.': 'लाइव बातचीत टूट गई। फिर से कनेक्ट करने के लिए टैप करें।',
  'Voice Conversation': 'वॉइस बातचीत',
  'Your conversation isn’t in its chat yet': 'आपकी बातचीत अभी चैट में नहीं पहुँची है',
  'It couldn’t be saved just now. It is kept on this device, and goes into its chat as soon as the connection is back.':
    'इसे अभी सेव नहीं किया जा सका। यह इस डिवाइस पर सुरक्षित है, और कनेक्शन लौटते ही अपनी चैट में आ जाएगी।',
  'Your voice conversation couldn’t be saved': 'आपकी वॉइस बातचीत सेव नहीं हो सकी',
  'Its chat doesn’t take it. The words are kept on this device: copy them to put them elsewhere.':
    'उसकी चैट इसे नहीं ले रही है। सारे शब्द इस डिवाइस पर सुरक्षित हैं: कहीं और रखने के लिए उन्हें कॉपी करें।',
  'Your voice call has ended': 'आपकी वॉइस कॉल खत्म हो गई है',
  'The recording needs the microphone. What was said goes into the call’s chat.':
    'रिकॉर्डिंग को माइक्रोफ़ोन चाहिए। जो बातचीत हुई, वह कॉल की चैट में जाएगी।',
} satisfies Translation<typeof liveVoiceTexts>;
