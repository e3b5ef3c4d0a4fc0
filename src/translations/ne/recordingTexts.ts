/*
 * Translates what the user reads while recording a meeting, from the microphone permission to
 * pausing, saving and recovering from an interruption. Each key is the English sentence itself, so
 * punctuation counts: the curly quotes, the ’ in “couldn’t” and the … character must match the
 * source exactly. Marks such as {{p0}} stand for values filled in later and have to survive in the
 * Nepali text, though their place may change. Messages about one recording show its name, and
 * those about several show a number.
 */
import type { Translation } from '@/i18n/copy';
import type { recordingTexts } from '@/meetings/recording/recordingTexts.copy';

/**
 * Some sentences come in pieces around a number, so the pieces must be translated together.
 * “Records up to” becomes only बढीमा, and the verb moves into the next piece, because Nepali puts
 * it after the amount: with 90 the line reads “बढीमा 90 मिनेट रेकर्ड हुन्छ, …”. Likewise “left of
 * your” becomes “बाँकी, जम्मा”, between the remaining and the total time. The long paused message
 * quotes the label of Resume, जारी राख्नुहोस्, so changing that label means changing the quotation
 * as well.
 */
export default {
  'Microphone Permission': 'माइक्रोफोनको अनुमति',
  'Microphone access is required to record audio.': 'अडियो रेकर्ड गर्न माइक्रोफोनको अनुमति चाहिन्छ।',
  'Open Settings': 'सेटिङ खोल्नुहोस्',
  'Recording kept on this device': 'रेकर्डिङ यही डिभाइसमा राखिएको छ',
  'Part of this recording is still on this device. It is sent as soon as possible.':
    'यो रेकर्डिङको एउटा भाग अझै यही डिभाइसमा छ। सकेसम्म चाँडो पठाइनेछ।',
  '“{{p0}}” couldn’t finish saving because its meeting no longer exists. The audio is still here and nothing further will be retried.':
    '“{{p0}}” को मिटिङ अब नभएकाले यो पूरा सेभ हुन सकेन। अडियो यहीँ छ र अब फेरि प्रयास गरिनेछैन।',
  '{{p0}} recordings couldn’t finish saving because their meetings no longer exist. The audio is still here and nothing further will be retried.':
    '{{p0}} रेकर्डिङका मिटिङ अब नभएकाले ती पूरा सेभ हुन सकेनन्। अडियो यहीँ छ र अब फेरि प्रयास गरिनेछैन।',
  '“{{p0}}” couldn’t finish saving because a part of its audio wasn’t accepted. That part is still here and nothing further will be retried.':
    '“{{p0}}” को अडियोको एउटा भाग स्वीकार नभएकाले यो पूरा सेभ हुन सकेन। त्यो भाग यहीँ छ र अब फेरि प्रयास गरिनेछैन।',
  '{{p0}} recordings couldn’t finish saving. What is missing is still here and nothing further will be retried.':
    '{{p0}} रेकर्डिङ पूरा सेभ हुन सकेनन्। बाँकी भागहरू यहीँ छन् र अब फेरि प्रयास गरिनेछैन।',
  'The recording was cut off': 'रेकर्डिङ बीचमै काटियो',
  'The end of “{{p0}}” is missing: Marrowtide was closed while it was being recorded.':
    '“{{p0}}” को अन्तिम भाग छैन: त्यो रेकर्ड हुँदै गर्दा Marrowtide बन्द भयो।',
  'Nothing was recorded from {{p0}} to {{p1}}: this device was asleep.':
    '{{p0}} देखि {{p1}} सम्म केही रेकर्ड भएन: यो डिभाइस स्लिप मोडमा थियो।',
  'Summary ready · tap to open': 'सारांश तयार · खोल्न ट्याप गर्नुहोस्',
  'Device microphone': 'डिभाइसको माइक्रोफोन',
  'Your level appears here once recording starts': 'रेकर्डिङ सुरु भएपछि आवाजको स्तर यहाँ देखिन्छ',
  'Records up to': 'बढीमा',
  'minutes, then stops and saves on its own.': 'मिनेट रेकर्ड हुन्छ, त्यसपछि आफैँ रोकिएर सेभ हुन्छ।',
  'WHEN YOU STOP': 'रोकेपछि',
  'A transcript with every speaker separated': 'हरेक वक्ता छुट्टिएको ट्रान्सक्रिप्ट',
  'A summary and the action items people agreed to': 'सारांश र सहमति भएका कामहरू',
  'Saved straight to Meetings — nothing to file': 'सिधै मिटिङमा सेभ — केही मिलाउनु पर्दैन',
  'In Expo Go, leaving the app stops the recording. What was captured until then stays saved.':
    'Expo Go मा एप छोड्दा रेकर्डिङ रोकिन्छ। त्यतिन्जेल रेकर्ड भएको सेभ रहन्छ।',
  'Saved on this phone as you go. In Expo Go, recording stops when you leave the app; whatever was captured stays.':
    'सँगसँगै यो फोनमा सेभ हुँदै छ। Expo Go मा एप छोड्दा रेकर्डिङ रोकिन्छ; रेकर्ड भइसकेको रहन्छ।',
  'Preparing…': 'तयार हुँदै छ…',
  Saving: 'सेभ हुँदै',
  Paused: 'पज गरिएको',
  Recording: 'रेकर्ड हुँदै',
  'No sound has been recorded since {{p0}}. Trying the microphone again…':
    '{{p0}} देखि कुनै आवाज रेकर्ड भएको छैन। माइक्रोफोन फेरि खोल्ने प्रयास हुँदै छ…',
  'Started {{p0}}': '{{p0}} मा सुरु',
  'left of your': 'बाँकी, जम्मा',
  Pause: 'पज',
  Resume: 'जारी राख्नुहोस्',
  'Pause recording': 'रेकर्डिङ पज गर्नुहोस्',
  'Resume recording': 'रेकर्डिङ जारी राख्नुहोस्',
  'Reopens the microphone and continues this meeting.': 'माइक्रोफोन फेरि खोलेर यही मिटिङ अघि बढाउँछ।',
  'Closes and saves the current segment. Time paused is not counted.':
    'हालको भाग बन्द गरेर सेभ गर्छ। पजको समय गनिँदैन।',
  'Saving final segments…': 'अन्तिम भागहरू सेभ हुँदै छन्…',
  'Stop & save': 'रोकेर सेभ',
  'Paused — everything up to this point is already saved and uploading. Nothing is being recorded until you tap Resume.':
    'पज गरिएको छ — यहाँसम्मको सबै सेभ भइसक्यो र अपलोड हुँदै छ। “जारी राख्नुहोस्” ट्याप नगरेसम्म केही रेकर्ड हुँदैन।',
} satisfies Translation<typeof recordingTexts>;
