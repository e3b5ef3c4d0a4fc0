import type { ErrorBoundaryCopy } from '@/shell/errorBoundary.copy';

const texts: ErrorBoundaryCopy = {
  title: 'केही गडबड भयो',
  description: 'एपमा समस्या आयो। कृपया फेरि प्रयास गर्नुहोस्।',
  retry: 'फेरि प्रयास',
};

export default texts;
