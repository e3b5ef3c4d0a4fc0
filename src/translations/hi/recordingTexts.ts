/*
 * Maps the English recording texts to Hindi, from the microphone permission request through live
 * status to notices about audio that could not be saved. The English sentence is the key, so it
 * must match character for character, including curly quotes, the ellipsis character and the long
 * dash. Numbered tokens such as {{p0}} carry the variable parts. Their meaning belongs to the
 * single sentence: {{p0}} is a title inside quotation marks, a number before “recordings”, and a
 * time after “since”.
 */
import type { Translation } from '@/i18n/copy';
import type { recordingTexts } from '@/meetings/recording/recordingTexts.copy';

/**
 * Some entries are fragments, not sentences. “Records up to” and “minutes, then stops…” enclose a
 * number, so with 90 the Hindi reads “ज़्यादा से ज़्यादा 90 मिनट रिकॉर्ड होता है…”; changing one
 * half alone breaks the grammar. “left of your” likewise reads between two amounts, as in “20 मिनट
 * बाकी, कुल 60 मिनट”. The long paused message quotes the Resume label “जारी रखें”, so both must
 * change together. Notices for one recording and for several are separate entries because the
 * Hindi verb changes from हो सकी to हो सकीं.
 */
export default {
  'Microphone Permission': 'माइक्रोफ़ोन की अनुमति',
  'Microphone access is required to record audio.': 'ऑडियो रिकॉर्ड करने के लिए माइक्रोफ़ोन की अनुमति ज़रूरी है।',
  'Open Settings': 'सेटिंग खोलें',
  'Recording kept on this device': 'रिकॉर्डिंग इस डिवाइस पर रखी गई है',
  'Part of this recording is still on this device. It is sent as soon as possible.':
    'इस रिकॉर्डिंग का एक हिस्सा अभी इसी डिवाइस पर है। जल्द से जल्द भेज दिया जाएगा।',
  '“{{p0}}” couldn’t finish saving because its meeting no longer exists. The audio is still here and nothing further will be retried.':
    '“{{p0}}” पूरी सेव नहीं हो सकी, क्योंकि इसकी मीटिंग अब मौजूद नहीं है। ऑडियो अब भी यहीं है और आगे कोई कोशिश नहीं की जाएगी।',
  '{{p0}} recordings couldn’t finish saving because their meetings no longer exist. The audio is still here and nothing further will be retried.':
    '{{p0}} रिकॉर्डिंग पूरी सेव नहीं हो सकीं, क्योंकि उनकी मीटिंग अब मौजूद नहीं हैं। ऑडियो अब भी यहीं है और आगे कोई कोशिश नहीं की जाएगी।',
  '“{{p0}}” couldn’t finish saving because a part of its audio wasn’t accepted. That part is still here and nothing further will be retried.':
    '“{{p0}}” पूरी सेव नहीं हो सकी, क्योंकि इसके ऑडियो का एक हिस्सा स्वीकार नहीं हुआ। वह हिस्सा अब भी यहीं है और आगे कोई कोशिश नहीं की जाएगी।',
  '{{p0}} recordings couldn’t finish saving. What is missing is still here and nothing further will be retried.':
    '{{p0}} रिकॉर्डिंग पूरी सेव नहीं हो सकीं। जो हिस्से बाकी हैं, वे अब भी यहीं हैं और आगे कोई कोशिश नहीं की जाएगी।',
  'The recording was cut off': 'रिकॉर्डिंग बीच में ही कट गई',
  'The end of “{{p0}}” is missing: Marrowtide was closed while it was being recorded.':
    '“{{p0}}” का आख़िरी हिस्सा नहीं है: उसकी रिकॉर्डिंग के दौरान Marrowtide बंद हो गया।',
  'Nothing was recorded from {{p0}} to {{p1}}: this device was asleep.':
    '{{p0}} से {{p1}} तक कुछ रिकॉर्ड नहीं हुआ: यह डिवाइस स्लीप मोड में था।',
  'Summary ready · tap to open': 'सारांश तैयार · खोलने के लिए टैप करें',
  'Device microphone': 'डिवाइस का माइक्रोफ़ोन',
  'Your level appears here once recording starts': 'रिकॉर्डिंग शुरू होने पर आवाज़ का स्तर यहाँ दिखेगा',
  'Records up to': 'ज़्यादा से ज़्यादा',
  'minutes, then stops and saves on its own.': 'मिनट रिकॉर्ड होता है, फिर अपने-आप रुककर सेव हो जाता है।',
  'WHEN YOU STOP': 'रोकने के बाद',
  'A transcript with every speaker separated': 'ट्रांसक्रिप्ट, जिसमें हर वक्ता अलग दिखता है',
  'A summary and the action items people agreed to': 'सारांश और वे काम जिन पर सहमति बनी',
  'Saved straight to Meetings — nothing to file': 'सीधे मीटिंग में सेव — कुछ सँभालना नहीं पड़ता',
  'In Expo Go, leaving the app stops the recording. What was captured until then stays saved.':
    'Expo Go में ऐप छोड़ने पर रिकॉर्डिंग रुक जाती है। तब तक जो रिकॉर्ड हुआ, वह सेव रहता है।',
  'Saved on this phone as you go. In Expo Go, recording stops when you leave the app; whatever was captured stays.':
    'साथ-साथ इस फ़ोन पर सेव हो रहा है। Expo Go में ऐप छोड़ने पर रिकॉर्डिंग रुक जाती है; जो रिकॉर्ड हो चुका, वह रहता है।',
  'Preparing…': 'तैयार हो रहा है…',
  Saving: 'सेव हो रहा है',
  Paused: 'पॉज़ है',
  Recording: 'रिकॉर्ड हो रहा है',
  'No sound has been recorded since {{p0}}. Trying the microphone again…':
    '{{p0}} से कोई आवाज़ रिकॉर्ड नहीं हुई है। माइक्रोफ़ोन फिर चालू करने की कोशिश हो रही है…',
  'Started {{p0}}': '{{p0}} पर शुरू',
  'left of your': 'बाकी, कुल',
  Pause: 'पॉज़',
  Resume: 'जारी रखें',
  'Pause recording': 'रिकॉर्डिंग पॉज़ करें',
  'Resume recording': 'रिकॉर्डिंग जारी रखें',
  'Reopens the microphone and continues this meeting.': 'माइक्रोफ़ोन फिर चालू करके यही मीटिंग आगे बढ़ाता है।',
  'Closes and saves the current segment. Time paused is not counted.':
    'मौजूदा हिस्सा बंद करके सेव करता है। पॉज़ का समय नहीं गिना जाता।',
  'Saving final segments…': 'आखिरी हिस्से सेव हो रहे हैं…',
  'Stop & save': 'रोकें और सेव करें',
  'Paused — everything up to this point is already saved and uploading. Nothing is being recorded until you tap Resume.':
    'पॉज़ है — यहाँ तक का सब कुछ सेव हो चुका है और अपलोड हो रहा है। “जारी रखें” टैप करने तक कुछ रिकॉर्ड नहीं होगा।',
} satisfies Translation<typeof recordingTexts>;
