/*
 * Lists all selected sources in a bottom sheet, each with a button that removes it. The sheet
 * keeps no copy of the list: a row disappears once the caller passes `sources` without it.
 */
import X from 'lucide-react-native/icons/x';
import { getComposerDetailCopy } from '@/chat/composer/composerDetail.copy';
import type { ScopeLists } from '@/chat/data/chatScope';
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { useCopy } from '@/i18n/useCopy';
import type { IconComponent } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { ListRow } from '@/ui/controls/ListRow';
import { BottomSheet } from '@/ui/sheet/BottomSheet';

/** A context, a meeting or a person that the assistant may draw on. */
export type Source = {
  /**
   * Needed besides the id to remove a source. Together they also form the row's key, so the same
   * id in two lists causes no clash.
   */
  list: keyof ScopeLists;
  id: string;
  name: string;
  /**
   * Null or left out if there is nothing to add, as for a context without documents.
   */
  detail?: string | null;
  icon: IconComponent;
};

type Props = {
  visible: boolean;
  onClose: () => void;
  sources: Source[];
  onRemove: (list: Source['list'], id: string) => void;
};

export function SourcesSheet({ visible, onClose, sources, onRemove }: Props) {
  const copy = useCopy(getComposerDetailCopy);
  const { removeItem } = useCopy(getIosChatChromeCopy);
  return (
    <BottomSheet visible={visible} onClose={onClose} title={copy.sources}>
      {sources.map(({ list, id, name, detail, icon }) => (
        <ListRow
          key={`${list}:${id}`}
          icon={icon}
          label={name}
          description={detail}
          style={{ paddingEnd: 0 }}
          trailing={
            <IconButton
              icon={X}
              iconSize={18}
              color="mutedForeground"
              label={removeItem(name)}
              removesItem
              onPress={() => onRemove(list, id)}
            />
          }
        />
      ))}
    </BottomSheet>
  );
}
