/*
 * Provides Bengali text for the controls and status lines around a chat, covering live voice,
 * agent activity, connection trouble, search results and linking an account. Connection messages
 * differ by what the user should do, such as reconnect, check the network or get the newest app
 * build.
 */
import type { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import type { Translation } from '@/i18n/copy';

export default {
  scrollToBottom: 'একদম নিচে যান',

  liveVoice: 'লাইভ ভয়েস',
  speaking: 'বলছে…',
  muted: 'মিউট করা',
  listening: 'শুনছে…',
  openLiveVoice: 'লাইভ ভয়েস খুলুন',
  muteMicrophone: 'মাইক্রোফোন মিউট করুন',
  unmuteMicrophone: 'মাইক্রোফোন আনমিউট করুন',
  endVoiceSession: 'ভয়েস আলাপ শেষ করুন',

  agentThinking: 'ভাবছে',
  agentAnalyzing: 'বিশ্লেষণ করছে',
  agentPlanning: 'প্ল্যান করছে',
  agentResponding: 'উত্তর দিচ্ছে',

  reconnectFailed: 'আবার সংযোগ করা যায়নি। অনুগ্রহ করে আবার চেষ্টা করুন।',
  liveSessionExpired: 'লাইভ আলাপের মেয়াদ শেষ। চালিয়ে যেতে আবার সংযোগ করুন।',
  liveDevBuildRequired: 'লাইভ মোডের জন্য অ্যাপের সবচেয়ে নতুন সংস্করণ দরকার।',
  connectionLost: 'সংযোগ কেটে গেছে। আপনার নেটওয়ার্ক দেখুন।',
  connectionFailed: 'সংযোগ করা যায়নি। অনুগ্রহ করে আবার চেষ্টা করুন।',
  screenShareDevBuildRequired: 'স্ক্রিন শেয়ার করতে অ্যাপের সবচেয়ে নতুন সংস্করণ দরকার।',

  // Counts searches as "times", so 3 gives "3 বার খোঁজা হয়েছে"; the documents entry below uses a
  // different counting form for objects.
  searchedQueries: (count) => `${count} বার খোঁজা হয়েছে`,
  ragMetadataOnly: 'খোঁজে ডকুমেন্টের শুধু ওপরের তথ্য মিলেছে — উত্তরে পুরো ডকুমেন্টের কথা না-ও থাকতে পারে।',

  documents: (count) => `${count}টি ডকুমেন্ট`,
  allMeetings: 'সব মিটিং',
  // The name stays uninflected, so any title can be inserted unchanged.
  removeItem: (name) => `${name} সরান`,
  connectAccountHint: 'আপনার অ্যাকাউন্ট সংযুক্ত করতে ট্যাপ করুন।',
  connect: 'সংযুক্ত করুন',
  returnAfterConnecting: 'সংযোগ করার পর ফিরে এসে “হয়ে গেছে” লিখুন।',
} satisfies Translation<typeof getIosChatChromeCopy>;
