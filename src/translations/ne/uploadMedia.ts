/*
 * Explains in Nepali why an upload or a request failed and what the user can do next. The upload
 * group mostly pairs a title with a message, while the api group has single sentences. Two SVG
 * messages, one for invalid content and one for a file that cannot be opened, stand beside a
 * single SVG title. Messages about an organisation's policy do not suggest trying again, since a
 * retry would meet the same rule.
 */
import type { Translation } from '@/i18n/copy';
import type { getUploadMediaCopy } from '@/i18n/uploadMedia.copy';

/**
 * Placeholders here have single braces, unlike the double ones in the recipe and recording texts,
 * and their names must stay unchanged. {file} follows the preceding word directly and comes before
 * the full stop, so any space or brackets must be part of the inserted value: “ (a.svg)” gives
 * “…हुनुपर्छ (a.svg)।”, and an empty value leaves the sentence intact. {maximum} needs a bare
 * number because MB is already in the text.
 */
export default {
  upload: {
    signInExpiredTitle: 'साइन इनको म्याद सकियो',
    signInExpiredMessage: 'फाइल अपलोड गर्न कृपया फेरि साइन इन गर्नुहोस्।',
    rateLimitedTitle: 'धेरै अपलोड भयो',
    rateLimitedMessage: 'केही सेकेन्ड पर्खेर फेरि प्रयास गर्नुहोस्।',
    svgTooLargeTitle: 'SVG धेरै ठूलो छ',
    svgTooLargeMessage: 'SVG फाइल {maximum} MB भन्दा सानो हुनुपर्छ{file}।',
    tooLargeTitle: 'फाइल धेरै ठूलो छ',
    tooLargeMessage:
      'फाइल बढीमा {maximum} MB सम्मको हुन सक्छ{file}। पहिले यसलाई कम्प्रेस गरेर वा काटेर सानो बनाउनुहोस्।',
    unsupportedTitle: 'यस्तो फाइल चल्दैन',
    unsupportedMessage: 'हामी अहिले यो ढाँचाको फाइल लिँदैनौँ{file}। {formats} प्रयोग गरी हेर्नुहोस्।',
    heicMessage: 'HEIC फोटो यहाँ पढ्न सकिँदैन। कृपया JPG वा PNG छान्नुहोस्।',
    svgUnreadableTitle: 'SVG पढ्न सकिएन',
    invalidSvgMessage:
      'यो फाइल SVG जस्तो देखिन्छ, तर यसको सामग्री मिलेको छैन{file}। फेरि निर्यात गर्नुहोस् वा PNG प्रयोग गर्नुहोस्।',
    unreadableSvgMessage: 'हामीले यो SVG खोल्न सकेनौँ{file}। फेरि निर्यात गर्नुहोस् वा PNG प्रयोग गर्नुहोस्।',
    corruptedTitle: 'फाइल बिग्रिएको जस्तो छ',
    corruptedMessage: 'फाइलको सामग्री यसको एक्सटेन्सनसँग मेल खाँदैन{file}। फेरि निर्यात वा सेभ गर्नुहोस्।',
    incompleteTitle: 'अपलोड अधुरो रह्यो',
    incompleteMessage: 'फाइल हामीले पायौँ, तर पुष्टि गर्ने लिङ्क आएन। कृपया फेरि प्रयास गर्नुहोस्।',
    changedTitle: 'यो फाइल परिवर्तन भएको छ',
    changedMessage: 'यसलाई फेरि थप्नुहोस्{file}।',
    noConnectionTitle: 'इन्टरनेट जडान छैन',
    noConnectionMessage: 'आफ्नो इन्टरनेट जडान जाँचेर फेरि प्रयास गर्नुहोस्।',
    failedTitle: 'अपलोड हुन सकेन',
    serverFailureMessage: 'हाम्रो तर्फबाट केही गडबड भयो। कृपया एकैछिनमा फेरि प्रयास गर्नुहोस्।',
    retryMessage: 'कृपया फेरि प्रयास गर्नुहोस्। यस्तो भइरहेमा एप फेरि सुरु गर्नुहोस्।',
  },
  api: {
    sessionExpired: 'तपाईंको सत्रको म्याद सकियो। कृपया फेरि साइन इन गर्नुहोस्।',
    permissionDenied: 'तपाईंलाई यो काम गर्ने अनुमति छैन। तपाईंको संस्थाले हालै नीति बदलेको हो भने आफ्नो एडमिनलाई सोध्नुहोस्।',
    rateLimited: 'धेरै अनुरोध पठाइयो। कृपया एकैछिन पर्खेर फेरि प्रयास गर्नुहोस्।',
    serverFailure: 'हाम्रो तर्फबाट केही गडबड भयो। कृपया फेरि प्रयास गर्नुहोस्।',
    requestFailed: 'अनुरोध पूरा हुन सकेन। कृपया फेरि प्रयास गर्नुहोस्।',
    enterprisePolicyBlocked: 'तपाईंको संस्थाको नीतिले यो काम गर्न दिँदैन।',
    ssoRequired: 'तपाईंको संस्थामा सिङ्गल साइन-अन अनिवार्य छ। कृपया SSO बाट फेरि साइन इन गर्नुहोस्।',
    publicSharingBlocked: 'तपाईंको संस्थाले सार्वजनिक रूपमा सेयर गर्न दिँदैन।',
    unlistedSharingBlocked: 'तपाईंको संस्थाले सूचीमा नदेखिने लिङ्क सेयर गर्न दिँदैन।',
    tenantRateLimited: 'तपाईंको संस्थाको अनुरोध सीमा पुगिसक्यो। कृपया पछि फेरि प्रयास गर्नुहोस्।',
  },
} satisfies Translation<typeof getUploadMediaCopy>;
