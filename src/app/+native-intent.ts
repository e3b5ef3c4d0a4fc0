export { redirectSystemPath } from '@/auth/data/redirectSystemPath';
