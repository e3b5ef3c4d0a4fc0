/*
 * Lists the sources from which files can be attached and shows how many slots are taken. The tray
 * is the only shared state: the sheet reads its count to enable the rows and word the notes, and
 * the functions in `attachmentSources` write to it. A press on a row hands the source's `open` to
 * the sheet's `select`, which decides when to run it. The results arrive through the tray's store,
 * which renders the sheet again.
 */
import Camera from 'lucide-react-native/icons/camera';
import ClipboardPaste from 'lucide-react-native/icons/clipboard-paste';
import FileText from 'lucide-react-native/icons/file-text';
import ImageIcon from 'lucide-react-native/icons/image';
import { StyleSheet, View } from 'react-native';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { composerTexts } from '@/i18n/composerTexts.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import type { IconComponent } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { IconTile } from '@/ui/IconTile';
import { Row } from '@/ui/Row';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { attachClipboardImage, attachDocuments, attachImages } from '../data/attachmentSources';
import type { AttachmentTray } from '../data/attachmentTray';
import { MAX_PASTED_IMAGE_MB } from '../data/imageFiles';

type Props = { visible: boolean; onClose: () => void; tray: AttachmentTray };

/** `note` is shown next to the label, and `hint` below it. */
type Source = { icon: IconComponent; label: string; note: string; hint: string; open: () => unknown };

export function AttachmentSourceSheet({ visible, onClose, tray }: Props) {
  const { colors } = useTheme();
  const ui = useIosUiCopy(composerTexts);
  const { text } = useCopy(getChatSecondaryCopy);
  const count = useStore(tray).length;
  // With a `max` of 5 and 2 files, 3 slots are free and the note says "Up to 3". At 5 files the
  // result is 0, which changes the notes and the description and disables the rows. The clamp is
  // needed because the list's own `set`, unlike `add`, doesn't enforce the limit.
  const freeSlots = Math.max(0, tray.max - count);
  const freeSlotsLabel = freeSlots > 0 ? ui('Up to {{p0}}', { p0: freeSlots }) : ui('No slots left');

  const sources: Source[] = [
    {
      icon: Camera,
      label: text('attachment.camera'),
      note: ui('1 photo'),
      hint: ui('Take a photo now, crop before it attaches'),
      // `attachImages` registers its work with `whileReading` itself, so the two image sources
      // need no wrapping here.
      open: () => attachImages(tray, 'camera'),
    },
    {
      icon: ImageIcon,
      label: text('attachment.library'),
      note: freeSlotsLabel,
      hint: ui('Pick images already on this device'),
      open: () => attachImages(tray, 'library'),
    },
    {
      icon: FileText,
      label: text('attachment.document'),
      note: freeSlotsLabel,
      hint: 'PDF, Word, Excel, PowerPoint or CSV',
      open: () => attachDocuments(tray),
    },
    {
      icon: ClipboardPaste,
      label: text('attachment.pasteImage'),
      note: ui('{{p0}} MB max', { p0: MAX_PASTED_IMAGE_MB }),
      hint: ui('Paste a copied image straight into the message'),
      // `attachClipboardImage` doesn't register itself, so it is wrapped here and a message sent
      // meanwhile waits for it. It fits the rules of `whileReading`: it catches its errors, and
      // resolves to true only if the image was added.
      open: () => tray.whileReading(attachClipboardImage(tray)),
    },
  ];

  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      title={text('attachment.add')}
      description={freeSlots > 0 ? ui('Choose a source') : ui('Every slot is full')}
      opensWithFade
      backdropColor={withAlpha(colors.background, 0.8)}
      footer={<Capacity count={count} max={tray.max} />}
    >
      {sources.map((source, index) => (
        <SourceRow key={source.label} source={source} isFirst={index === 0} disabled={freeSlots === 0} />
      ))}
    </BottomSheet>
  );
}

/**
 * `source.open` is passed on without being called, because a picker opened too early or too late
 * would miss the sheet's closing or the browser's press. The divider is a top border, so the first
 * row goes without one.
 */
function SourceRow({ source, isFirst, disabled }: { source: Source; isFirst: boolean; disabled: boolean }) {
  const { colors } = useTheme();
  const { select } = useSheetActions();
  return (
    <Pressable
      accessibilityLabel={source.label}
      accessibilityHint={source.hint}
      feedback="highlight"
      disabled={disabled}
      // `select` closes the sheet first, except in browsers, which open a picker only directly on a press.
      onPress={() => select(source.open, { needsUserGesture: true })}
      style={styles.source}
    >
      <Row gap={14} style={[styles.sourceRow, !isFirst && styles.divided, { borderColor: colors.border }]}>
        <IconTile icon={source.icon} color="primary" size={42} iconSize={20} />
        <View style={styles.texts}>
          <Row gap={8} style={styles.apart}>
            <Text weight="semiBold">{source.label}</Text>
            <Text size={12} color="mutedForeground">
              {source.note}
            </Text>
          </Row>
          <Text size={13} color="mutedForeground" align="start" numberOfLines={1}>
            {source.hint}
          </Text>
        </View>
      </Row>
    </Pressable>
  );
}

/**
 * Draws one bar segment for each slot. With 2 of 5 attached, segments 0 and 1 have the primary
 * colour and the text says that 3 are left. At 5 of 5 the whole bar turns to the destructive
 * colour and the text asks to remove one. The number of segments depends on `max` alone, so a
 * longer list can't overflow the bar.
 */
function Capacity({ count, max }: { count: number; max: number }) {
  const { colors } = useTheme();
  const ui = useIosUiCopy(composerTexts);
  const color = count < max ? colors.primary : colors.destructive;
  const slots = Array.from({ length: max }, (_, slot) => slot);
  return (
    <View style={styles.capacity}>
      <Row gap={4}>
        {slots.map((slot) => (
          <View key={slot} style={[styles.slot, { backgroundColor: slot < count ? color : colors.border }]} />
        ))}
      </Row>
      <Row gap={8} style={styles.apart}>
        <Text size={12} color="mutedForeground">
          {ui('{{p0}} of {{p1}} attached', { p0: count, p1: max })}
        </Text>
        <Text size={12} weight="medium" color={color}>
          {count < max ? ui('{{p0}} slots left', { p0: max - count }) : ui('Remove one to add another')}
        </Text>
      </Row>
    </View>
  );
}

/**
 * `flexWrap` moves the second text of a row to the next line if both don't fit, for instance with
 * a large font. `flex: 1` gives the slots equal widths.
 */
const styles = StyleSheet.create({
  source: { paddingHorizontal: 12, borderRadius: 14 },
  sourceRow: { paddingVertical: 12 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth },
  texts: { flex: 1, gap: 2 },
  apart: { justifyContent: 'space-between', flexWrap: 'wrap' },
  capacity: { gap: 8 },
  slot: { flex: 1, height: 4, borderRadius: 2 },
});
