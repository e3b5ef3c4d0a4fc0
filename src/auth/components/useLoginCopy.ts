import { useCopy } from '@/i18n/useCopy';
import { getLoginCopy } from '../login.copy';

export const useLoginCopy = () => useCopy(getLoginCopy);
