/*
 * Draws a chat in the drawer, either as a row that opens it or as an editor for its title. Both
 * read from the drawer store whether the chat is busy: the row then shows a spinner and doesn't
 * open its menu, and the editor locks its field and buttons. The editor keeps the typed text in a
 * name form and hands that form to onSubmit. Cancelling discards the form and ends the editing in
 * the store.
 */
import Check from 'lucide-react-native/icons/check';
import X from 'lucide-react-native/icons/x';
import type { Ref, RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ChatRecord } from '@/chat/data/chats';
import { formatChatAge } from '@/chat/history/data/chatDates';
import { type DrawerStore, endTitleEditing, isBusy, openChatSheet } from '@/chat/history/stores/drawerState';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { pressOrNewTab } from '@/services/device/pages/newTab';
import { haptics } from '@/services/device/system/haptics';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { IconButton } from '@/ui/controls/IconButton';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { TooLongWarning } from '@/ui/controls/TooLongWarning';
import { useFocusHeir } from '@/ui/hooks/useFocusHeir';
import { useLargeText } from '@/ui/hooks/useLargeText';
import { type NameForm, useNameForm } from '@/ui/hooks/useNameForm';
import { useNow } from '@/ui/hooks/useNow';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { Row } from '@/ui/Row';
import { useChatTitle, useOptionsGesture } from '../ChatListParts';

/**
 * Counted in UTF-16 units as string length does, so an emoji can use two or more.
 */
const LONGEST_TITLE = 120;

type Props = { drawer: DrawerStore; chat: ChatRecord };

type RowProps = Props & { ref?: Ref<View>; isActive: boolean; onOpen: (chatId: string) => void };

export function SidebarChatRow({ ref, drawer, chat, isActive, onOpen }: RowProps) {
  const { colors } = useTheme();
  const { intlLocale } = useLocalization();
  const reading = useReadingDirection();
  const isLarge = useLargeText();
  const title = useChatTitle(chat);
  const age = formatChatAge(chat.updated_at, intlLocale, useNow());
  const busy = useStore(drawer, (state) => isBusy(state, chat.id));
  // A busy chat gets no menu and no haptic feedback, so no second action can be started from the
  // menu meanwhile.
  const options = useOptionsGesture(() => {
    if (busy) return;
    haptics.selection();
    openChatSheet(drawer, 'actions', chat);
  });

  // The props of pressOrNewTab come after those of the options gesture and win if both set the
  // same one. An inactive row passes undefined for selected instead of false. With large text the
  // title may take any number of lines, otherwise two, and the spinner takes the place of the age.
  return (
    <Pressable
      ref={ref}
      {...options}
      {...pressOrNewTab(`/chat/${chat.id}`, () => onOpen(chat.id))}
      accessibilityLabel={title}
      selected={isActive || undefined}
      busy={busy}
      haptic="lightImpact"
      feedback="highlight"
      style={[styles.row, reading.row, isActive && { backgroundColor: colors.accentSoft }]}
    >
      <Text
        weight={isActive ? 'semiBold' : 'regular'}
        align="start"
        numberOfLines={isLarge ? undefined : 2}
        style={styles.fill}
      >
        {title}
      </Text>
      {busy ? (
        <ActivityIndicator color={colors.mutedForeground} />
      ) : (
        <Text size={12} color="mutedForeground" numberOfLines={1}>
          {age}
        </Text>
      )}
    </Pressable>
  );
}

/** Replaces a chat's row while its title is edited. After that, `nextFocus` gets the keyboard focus. */
export function ChatTitleEditor({
  drawer,
  chat,
  nextFocus,
  onSubmit,
}: Props & { nextFocus: RefObject<View | null>; onSubmit: (chat: ChatRecord, form: NameForm) => void }) {
  const labels = useCopy(getIosSurfaceLabelsCopy).chats;
  // The form starts from the stored title. The raw title is used here, not the one from
  // useChatTitle that the row displays.
  const form = useNameForm(chat.id, chat.title);
  const busy = useStore(drawer, (state) => isBusy(state, chat.id));
  // Spaces at the ends don't count: 120 letters followed by 3 spaces are accepted, while 121
  // letters are too long.
  const isTooLong = form.typed.trim().length > LONGEST_TITLE;
  // The keyboard's done key calls this too, and it isn't covered by the disabled state of the save
  // button. Without this check a title that is too long could be submitted that way.
  const submit = () => {
    if (!isTooLong) onSubmit(chat, form);
  };

  // The submit behavior "submit" keeps the field focused when done is pressed, so the keyboard
  // stays up while the title is being saved. useFocusHeir gets the ref of the row that is to have
  // the focus after this editor. Cancel is disabled while the chat is busy, so the editor can't be
  // dismissed in the middle of a change.
  return (
    <Row {...useFocusHeir(nextFocus)} gap={8} style={styles.editor}>
      <View style={styles.fill}>
        <TextField
          autoFocus
          selectTextOnFocus
          value={form.typed}
          onChangeText={form.change}
          placeholder={labels.chatTitlePlaceholder}
          editable={!busy}
          returnKeyType="done"
          submitBehavior="submit"
          onSubmitEditing={submit}
          frameStyle={styles.frame}
        />
        <TooLongWarning text={form.typed} limit={LONGEST_TITLE} />
      </View>
      <IconButton
        usesTypedText
        icon={Check}
        label={labels.saveChatTitle}
        size={36}
        iconSize={18}
        fill="primary"
        color="primaryForeground"
        disabled={busy || isTooLong}
        onPress={submit}
      />
      <IconButton
        icon={X}
        label={labels.cancelEditingTitle}
        size={36}
        iconSize={18}
        color="mutedForeground"
        haptic="selection"
        disabled={busy}
        onPress={() => {
          // The typed text is discarded first, while the editor is still there; ending the editing
          // then lets the list put the normal row back.
          form.discard();
          endTitleEditing(drawer);
        }}
      />
    </Row>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 44,
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderRadius: 12,
  },
  fill: { flex: 1 },
  editor: { paddingVertical: 2 },
  frame: { minHeight: 44 },
});
