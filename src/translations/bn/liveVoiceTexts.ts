/*
 * Maps English texts about a live voice call to Bengali: progress, a lost session, an ended call,
 * and conversations that could not be saved. The unsaved cases differ: one says the words will
 * reach their chat once the connection returns, the other that the chat doesn't take them and they
 * have to be copied by hand.
 */
import type { Translation } from '@/i18n/copy';
import type { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';

/**
 * Keys contain curly apostrophes, as in "couldn’t", and long dashes; typing a straight apostrophe
 * would make a different key.
 */
export default {
  'End the active voice call first.': 'আগে চলমান ভয়েস কলটি শেষ করুন।',
  'GPT-Live needs a rebuilt app — this call is using Gemini Live. Update from TestFlight, or pick Gemini Live in Settings to hide this.':
    'GPT-Live-এর জন্য অ্যাপের নতুন সংস্করণ দরকার — এই কলটি Gemini Live-এ চলছে। TestFlight থেকে আপডেট করুন, অথবা এই মেসেজ সরাতে সেটিংসে Gemini Live বেছে নিন।',
  'Responding…': 'উত্তর দিচ্ছে…',
  'Reconnecting…': 'আবার সংযোগ হচ্ছে…',
  'Session lost': 'আলাপ বিচ্ছিন্ন হয়েছে',
  'The live session dropped. Tap to reconnect.': 'লাইভ আলাপ বিচ্ছিন্ন হয়েছে। আবার সংযোগ করতে ট্যাপ করুন।',
  'Voice Conversation': 'ভয়েস আলাপ',
  'Your conversation isn’t in its chat yet': 'আপনার আলাপ এখনও চ্যাটে পৌঁছায়নি',
  'It couldn’t be saved just now. It is kept on this device, and goes into its chat as soon as the connection is back.':
    'এটি এখন সেভ করা যায়নি। এটি এই ডিভাইসে রাখা আছে, এবং সংযোগ ফিরলেই নিজের চ্যাটে চলে আসবে।',
  'Your voice conversation couldn’t be saved': 'আপনার ভয়েস আলাপ সেভ করা যায়নি',
  'Its chat doesn’t take it. The words are kept on this device: copy them to put them elsewhere.':
    'এর চ্যাট এটি নিচ্ছে না। সব কথা এই ডিভাইসে রাখা আছে: অন্য কোথাও রাখতে সেগুলো কপি করুন।',
  'Your voice call has ended': 'আপনার ভয়েস কল শেষ হয়েছে',
  'The recording needs the microphone. What was said goes into the call’s chat.':
    'রেকর্ডিংয়ের জন্য মাইক্রোফোন দরকার। যা বলা হয়েছে তা কলের চ্যাটে যাবে।',
} satisfies Translation<typeof liveVoiceTexts>;
