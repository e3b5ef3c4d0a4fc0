import { useLocalization } from '@/i18n/LocalizationProvider';
import { getLoginCopy } from '../login.copy';

export const useLoginCopy = () => getLoginCopy(useLocalization().locale);
