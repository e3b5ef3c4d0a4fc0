/*
 * Holds Hindi messages for two groups of failures: uploads, where most cases pair a title with a
 * message, and general requests, which have a message alone. The cases stay separate because the
 * advice differs: sign in again, wait, pick another format, export again, or ask an administrator.
 */
import type { Translation } from '@/i18n/copy';
import type { getUploadMediaCopy } from '@/i18n/uploadMedia.copy';

/**
 * Tokens here use single braces, unlike the double braces in other translation objects, and must
 * keep that form. {file} stands directly against the preceding word, so inserted text must bring
 * its own leading space or bracket, and an empty value leaves a complete sentence. For example, a
 * maximum of 20 and a file text of “ (a.png)” turn tooLargeMessage into “…20 MB की हो सकती है
 * (a.png)।”. Some messages, such as heicMessage, have no token. In the api group,
 * tenantRateLimited speaks of the organization's limit, while rateLimited only says too many
 * requests were sent.
 */
export default {
  upload: {
    signInExpiredTitle: 'साइन इन की अवधि खत्म हुई',
    signInExpiredMessage: 'फ़ाइलें अपलोड करने के लिए कृपया फिर से साइन इन करें।',
    rateLimitedTitle: 'बहुत ज़्यादा अपलोड',
    rateLimitedMessage: 'कुछ सेकंड रुकें और फिर कोशिश करें।',
    svgTooLargeTitle: 'SVG बहुत बड़ी है',
    svgTooLargeMessage: 'SVG फ़ाइल {maximum} MB से छोटी होनी चाहिए{file}।',
    tooLargeTitle: 'फ़ाइल बहुत बड़ी है',
    tooLargeMessage: 'फ़ाइल ज़्यादा से ज़्यादा {maximum} MB की हो सकती है{file}। पहले उसे कंप्रेस करके या काटकर छोटा करें।',
    unsupportedTitle: 'यह फ़ाइल फ़ॉर्मैट मान्य नहीं है',
    unsupportedMessage: 'हम अभी इस फ़ॉर्मैट की फ़ाइल नहीं लेते{file}। {formats} आज़माएँ।',
    heicMessage: 'HEIC फ़ोटो यहाँ नहीं पढ़ी जा सकती। कृपया JPG या PNG चुनें।',
    svgUnreadableTitle: 'SVG पढ़ी नहीं जा सकी',
    invalidSvgMessage:
      'यह फ़ाइल SVG जैसी दिखती है, लेकिन इसकी सामग्री सही नहीं है{file}। इसे फिर से एक्सपोर्ट करें या PNG इस्तेमाल करें।',
    unreadableSvgMessage: 'हम यह SVG नहीं खोल सके{file}। इसे फिर से एक्सपोर्ट करें या PNG इस्तेमाल करें।',
    corruptedTitle: 'फ़ाइल खराब लगती है',
    corruptedMessage: 'फ़ाइल की सामग्री उसके एक्सटेंशन से मेल नहीं खाती{file}। उसे फिर से एक्सपोर्ट या सेव करें।',
    incompleteTitle: 'अपलोड अधूरा रहा',
    incompleteMessage: 'फ़ाइल हमें मिल गई, लेकिन पुष्टि का लिंक नहीं मिला। कृपया फिर कोशिश करें।',
    changedTitle: 'यह फ़ाइल बदल गई है',
    changedMessage: 'इसे फिर से जोड़ें{file}।',
    noConnectionTitle: 'इंटरनेट कनेक्शन नहीं है',
    noConnectionMessage: 'अपना इंटरनेट कनेक्शन जाँचें और फिर कोशिश करें।',
    failedTitle: 'अपलोड नहीं हुआ',
    serverFailureMessage: 'हमारी तरफ़ से कुछ गड़बड़ हो गई। कृपया थोड़ी देर में फिर कोशिश करें।',
    retryMessage: 'कृपया फिर कोशिश करें। अगर ऐसा बार-बार हो, तो ऐप दोबारा शुरू करें।',
  },
  api: {
    sessionExpired: 'आपका सेशन खत्म हो गया है। कृपया फिर से साइन इन करें।',
    permissionDenied:
      'आपको यह काम करने की अनुमति नहीं है। अगर आपके संगठन ने हाल ही में नीतियाँ बदली हैं, तो अपने एडमिन से पूछें।',
    rateLimited: 'बहुत ज़्यादा अनुरोध भेजे गए। कृपया थोड़ा रुककर फिर कोशिश करें।',
    serverFailure: 'हमारी तरफ़ से कुछ गड़बड़ हो गई। कृपया फिर कोशिश करें।',
    requestFailed: 'अनुरोध पूरा नहीं हो सका। कृपया फिर कोशिश करें।',
    enterprisePolicyBlocked: 'आपके संगठन की नीति इसकी अनुमति नहीं देती।',
    ssoRequired: 'आपके संगठन में सिंगल साइन-ऑन ज़रूरी है। कृपया SSO से फिर साइन इन करें।',
    publicSharingBlocked: 'आपका संगठन सार्वजनिक शेयरिंग की अनुमति नहीं देता।',
    unlistedSharingBlocked: 'आपका संगठन अनलिस्टेड शेयरिंग की अनुमति नहीं देता।',
    tenantRateLimited: 'आपके संगठन के अनुरोधों की सीमा पूरी हो गई है। कृपया बाद में फिर कोशिश करें।',
  },
} satisfies Translation<typeof getUploadMediaCopy>;
