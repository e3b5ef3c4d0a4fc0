/*
 * Maps the English sentences used around meeting recording to Bengali. It covers microphone
 * permission, the live recorder, pausing, saving, and notices about audio that was cut off or
 * could not finish saving. The English sentence is itself the key, and numbered placeholders such
 * as {{p0}} carry over into the translation.
 */
import type { Translation } from '@/i18n/copy';
import type { recordingTexts } from '@/meetings/recording/recordingTexts.copy';

/**
 * Keys must match the source character for character, including curly quotes, dashes and the
 * ellipsis sign, so an edited English sentence needs its key edited here too. What {{p0}} holds
 * depends on the sentence: a recording's title inside quotes, a number before টি, or a time before
 * থেকে. Some entries are halves of one sentence with a value in between: 'Records up to' and
 * 'minutes, then stops…' read around 60 as "সর্বোচ্চ 60 মিনিট রেকর্ড হয়…". 'left of your' joins
 * two amounts, with the remainder first and the total after মোট. The long pause notice quotes the
 * Resume label “চালিয়ে যান”, so change both together.
 */
export default {
  'Microphone Permission': 'মাইক্রোফোনের অনুমতি',
  'Microphone access is required to record audio.': 'অডিও রেকর্ড করতে মাইক্রোফোনের অনুমতি দরকার।',
  'Open Settings': 'সেটিংস খুলুন',
  'Recording kept on this device': 'রেকর্ডিং এই ডিভাইসে রাখা আছে',
  'Part of this recording is still on this device. It is sent as soon as possible.':
    'এই রেকর্ডিংয়ের একটি অংশ এখনও এই ডিভাইসে আছে। যত তাড়াতাড়ি সম্ভব পাঠানো হবে।',
  '“{{p0}}” couldn’t finish saving because its meeting no longer exists. The audio is still here and nothing further will be retried.':
    '“{{p0}}” পুরো সেভ হয়নি, কারণ এর মিটিংটি আর নেই। অডিও এখানেই আছে, আর নতুন করে চেষ্টা করা হবে না।',
  '{{p0}} recordings couldn’t finish saving because their meetings no longer exist. The audio is still here and nothing further will be retried.':
    '{{p0}}টি রেকর্ডিং পুরো সেভ হয়নি, কারণ সেগুলোর মিটিং আর নেই। অডিও এখানেই আছে, আর নতুন করে চেষ্টা করা হবে না।',
  '“{{p0}}” couldn’t finish saving because a part of its audio wasn’t accepted. That part is still here and nothing further will be retried.':
    '“{{p0}}” পুরো সেভ হয়নি, কারণ এর অডিওর একটি অংশ গৃহীত হয়নি। সেই অংশ এখানেই আছে, আর নতুন করে চেষ্টা করা হবে না।',
  '{{p0}} recordings couldn’t finish saving. What is missing is still here and nothing further will be retried.':
    '{{p0}}টি রেকর্ডিং পুরো সেভ হয়নি। বাকি অংশগুলো এখানেই আছে, আর নতুন করে চেষ্টা করা হবে না।',
  'The recording was cut off': 'রেকর্ডিং মাঝপথে থেমে গেছে',
  'The end of “{{p0}}” is missing: Marrowtide was closed while it was being recorded.':
    '“{{p0}}”-এর শেষ অংশ নেই: সেটি রেকর্ড হওয়ার সময় Marrowtide বন্ধ হয়ে যায়।',
  'Nothing was recorded from {{p0}} to {{p1}}: this device was asleep.':
    '{{p0}} থেকে {{p1}} পর্যন্ত কিছু রেকর্ড হয়নি: এই ডিভাইস স্লিপ মোডে ছিল।',
  'Summary ready · tap to open': 'সারাংশ তৈরি · খুলতে ট্যাপ করুন',
  'Device microphone': 'ডিভাইসের মাইক্রোফোন',
  'Your level appears here once recording starts': 'রেকর্ডিং শুরু হলে শব্দের মাত্রা এখানে দেখা যাবে',
  'Records up to': 'সর্বোচ্চ',
  'minutes, then stops and saves on its own.': 'মিনিট রেকর্ড হয়, তারপর নিজে থেকেই থেমে সেভ হয়।',
  'WHEN YOU STOP': 'থামানোর পর',
  'A transcript with every speaker separated': 'প্রত্যেক বক্তাকে আলাদা করা ট্রান্সক্রিপ্ট',
  'A summary and the action items people agreed to': 'সারাংশ এবং যে কাজগুলোতে সবাই একমত হয়েছেন',
  'Saved straight to Meetings — nothing to file': 'সরাসরি মিটিংয়ে সেভ — কিছু গুছিয়ে রাখতে হয় না',
  'In Expo Go, leaving the app stops the recording. What was captured until then stays saved.':
    'Expo Go-তে অ্যাপ ছাড়লে রেকর্ডিং থেমে যায়। ততক্ষণ যা রেকর্ড হয়েছে তা সেভ থাকে।',
  'Saved on this phone as you go. In Expo Go, recording stops when you leave the app; whatever was captured stays.':
    'সঙ্গে সঙ্গে এই ফোনে সেভ হচ্ছে। Expo Go-তে অ্যাপ ছাড়লে রেকর্ডিং থেমে যায়; যা রেকর্ড হয়েছে তা থেকে যায়।',
  'Preparing…': 'প্রস্তুত হচ্ছে…',
  Saving: 'সেভ হচ্ছে',
  Paused: 'পজ করা',
  Recording: 'রেকর্ড হচ্ছে',
  'No sound has been recorded since {{p0}}. Trying the microphone again…':
    '{{p0}} থেকে কোনো শব্দ রেকর্ড হয়নি। মাইক্রোফোন আবার চালু করার চেষ্টা চলছে…',
  'Started {{p0}}': 'শুরু {{p0}}',
  'left of your': 'বাকি, মোট',
  Pause: 'পজ',
  Resume: 'চালিয়ে যান',
  'Pause recording': 'রেকর্ডিং পজ করুন',
  'Resume recording': 'রেকর্ডিং চালিয়ে যান',
  'Reopens the microphone and continues this meeting.': 'মাইক্রোফোন আবার চালু করে এই মিটিং চালিয়ে যায়।',
  'Closes and saves the current segment. Time paused is not counted.':
    'বর্তমান অংশ বন্ধ করে সেভ করে। পজের সময় গোনা হয় না।',
  'Saving final segments…': 'শেষ অংশগুলো সেভ হচ্ছে…',
  'Stop & save': 'থামিয়ে সেভ করুন',
  'Paused — everything up to this point is already saved and uploading. Nothing is being recorded until you tap Resume.':
    'পজ করা আছে — এ পর্যন্ত সবকিছু সেভ হয়ে গেছে এবং আপলোড হচ্ছে। “চালিয়ে যান” ট্যাপ না করা পর্যন্ত কিছু রেকর্ড হবে না।',
} satisfies Translation<typeof recordingTexts>;
