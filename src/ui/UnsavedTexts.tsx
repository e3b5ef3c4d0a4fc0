import { StyleSheet } from 'react-native';
import { getPublishContextCopy } from '@/contexts/publishContext.copy';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { unsentTextOf } from '@/services/unsent';
import { Card } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { useClipboard } from '@/ui/hooks/useClipboard';

/** What the user was writing in a context that they can no longer open: it is theirs to take along. */
export function UnsavedTexts({ contextId }: { contextId: string }) {
  const { text } = useCopy(getPublishContextCopy);
  const written = useStore(unsentTextOf(contextId));
  const { isCopied, copy } = useClipboard();
  if (!written) return null;
  return (
    <Card style={styles.card}>
      <Text selectable align="start" numberOfLines={12}>
        {written}
      </Text>
      <Button
        variant="secondary"
        label={text(isCopied ? 'link.copied' : 'link.copy')}
        onPress={() => copy(written)}
      />
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: 12, margin: 20 } });
