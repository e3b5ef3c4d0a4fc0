/*
 * Shows one text at the router's index route, as a minimal app.
 */
import { Text } from 'react-native';

export default () => <Text>Ready</Text>;
