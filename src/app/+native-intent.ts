export { redirectLink as redirectSystemPath } from '@/shell/launch/redirectLink';
