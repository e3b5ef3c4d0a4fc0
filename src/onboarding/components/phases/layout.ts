import { StyleSheet } from 'react-native';

/** The styles that the phases share. */
export const layout = StyleSheet.create({
  fill: { flex: 1 },
  page: { gap: 24, padding: 20 },
  centredPage: { flexGrow: 1, justifyContent: 'center', gap: 24, padding: 20 },
  conversation: { gap: 12, padding: 20 },
  bottomBar: { gap: 8, paddingHorizontal: 20, paddingVertical: 12 },
});
