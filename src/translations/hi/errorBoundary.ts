import type { ErrorBoundaryCopy } from '@/shell/errorBoundary.copy';

const texts: ErrorBoundaryCopy = {
  title: 'कुछ गड़बड़ हो गई',
  description: 'ऐप में एक दिक्कत आ गई। कृपया फिर कोशिश करें।',
  retry: 'फिर कोशिश करें',
};

export default texts;
