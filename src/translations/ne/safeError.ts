import type { SafeErrorCopy } from '@/i18n/safeError.copy';

const texts: SafeErrorCopy = {
  title: 'केही गडबड भयो',
  description: 'यो काम पूरा गर्न सकिएन। कृपया फेरि प्रयास गर्नुहोस्।',
  retry: 'फेरि प्रयास',
};

export default texts;
