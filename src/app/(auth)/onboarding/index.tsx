import { PlaceholderScreen } from '@/shell/PlaceholderScreen';

export default () => <PlaceholderScreen title="Onboarding" leadsToChat />;
