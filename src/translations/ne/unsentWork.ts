/*
 * Warns in Nepali about work that has not been sent yet. Both opening lines end in a colon and
 * lead into the phrases under kinds, but they promise different things: mayBeLost says the work
 * can disappear, waitsHere that it stays on this device until the next sign-in.
 */
import type { Translation } from '@/i18n/copy';
import type { getUnsentWorkCopy } from '@/services/unsentWork.copy';

export default {
  mayBeLost: 'अझै सेभ भएको छैन र हराउन सक्छ:',
  waitsHere: 'तपाईंले फेरि साइन इन नगरुन्जेल यही डिभाइसमा रहन्छ:',
  kinds: {
    call: 'भ्वाइस कलमा भएको कुराकानी',
    canvas: 'क्यानभासको पाठ',
    dictation: 'तपाईंले भर्खरै बोलेर लेखाएको कुरा',
    form: 'तपाईंले लेखेको वा छानेको केही कुरा',
    message: 'नपठाइएको सन्देश',
    plan: 'योजनामा तपाईंका परिवर्तन',
    recording: 'मिटिङको रेकर्डिङ',
    upload: 'अझै अपलोड हुँदै गरेका फाइल',
  },
} satisfies Translation<typeof getUnsentWorkCopy>;
