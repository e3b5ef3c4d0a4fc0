import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { getFailuresCopy } from '@/i18n/failures.copy';
import { useCopy } from '@/i18n/useCopy';
import { type ReadOnlyStore, useStore } from '@/services/createStore';
import { Card } from './Card';
import { centredColumn } from './centredColumn';
import { Button } from './controls/Button';
import { Text } from './controls/Text';
import { useClipboard } from './hooks/useClipboard';

type Props = {
  texts: ReadOnlyStore<string>;
  /** Whether the user can still see the record, but no longer edit it. */
  isReadOnly?: boolean;
  style?: StyleProp<ViewStyle>;
};

/**
 * If a record is deleted or becomes read-only while the user edits it, this shows their text, so that they can copy it.
 */
export function UnsavedTexts({ texts, isReadOnly, style }: Props) {
  const { text } = useCopy(getChatSecondaryCopy);
  const { notSaved, readOnly } = useCopy(getFailuresCopy);
  const written = useStore(texts);
  const { isCopied, copy } = useClipboard();
  if (!written) return null;
  return (
    <View style={[centredColumn, styles.place, style]}>
      <Card style={styles.card}>
        <Text role="status" size={13} weight="medium" color="mutedForeground" align="start">
          {isReadOnly ? `${notSaved}\n${readOnly}` : notSaved}
        </Text>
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
