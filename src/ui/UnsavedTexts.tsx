import { StyleSheet, View } from 'react-native';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { type ReadOnlyStore, useStore } from '@/services/createStore';
import { Card } from './Card';
import { column } from './column';
import { Button } from './controls/Button';
import { Text } from './controls/Text';
import { useClipboard } from './hooks/useClipboard';

/** What the user was writing in something that they can no longer open: it is theirs to take along. */
export function UnsavedTexts({ of }: { of: ReadOnlyStore<string> }) {
  const { text } = useCopy(getChatSecondaryCopy);
  const written = useStore(of);
  const { isCopied, copy } = useClipboard();
  if (!written) return null;
  return (
    <View style={[column, styles.place]}>
      <Card style={styles.card}>
        <Text selectable align="start" numberOfLines={12}>
          {written}
        </Text>
        <Button
          variant="secondary"
          label={text(isCopied ? 'action.copied' : 'action.copy')}
          onPress={() => copy(written)}
        />
      </Card>
    </View>
  );
}

const styles = StyleSheet.create({ place: { padding: 20 }, card: { gap: 12 } });
