import { I18nManager } from 'react-native';

/** The direction with which the app was started. A change takes effect at the next start. */
export const isLayoutRtl = () => I18nManager.getConstants().isRTL;

export function setLayoutRtl(isRtl: boolean) {
  I18nManager.allowRTL(isRtl);
  I18nManager.forceRTL(isRtl);
}
