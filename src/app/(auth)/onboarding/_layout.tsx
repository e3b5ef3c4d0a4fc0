/*
 * Wraps the onboarding routes in the shared `AuthLayout`, with a fade.
 */
import { AuthLayout } from '@/shell/AuthLayout';

export default () => <AuthLayout animation="fade" />;
