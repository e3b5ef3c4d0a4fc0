import type { SafeErrorCopy } from '@/i18n/safeError.copy';

const texts: SafeErrorCopy = {
  title: 'कुछ गड़बड़ हो गई',
  description: 'यह काम पूरा नहीं हो सका। कृपया फिर कोशिश करें।',
  retry: 'फिर कोशिश करें',
};

export default texts;
