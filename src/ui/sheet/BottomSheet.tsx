import X from 'lucide-react-native/icons/x';
import type { ComponentPropsWithRef, ReactNode, Ref } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { IconButton } from '../controls/IconButton';
import { Text } from '../controls/Text';
import { useFocusInView } from '../hooks/useFocusInView';
import { useReadingDirection } from '../hooks/useReadingDirection';
import { SheetFrame, type SheetFrameProps } from './SheetFrame';
import { useSheetActions } from './sheetActions';

type BottomSheetProps = SheetFrameProps & {
  title?: string;
  titleLines?: number;
  description?: string;
  /** Shown before the title. */
  icon?: ReactNode;
  /** Shown before the close button. */
  action?: ReactNode;
  /** For screen readers, if "Close" says too little. */
  closeLabel?: string;
  /** Stays in view above the content, such as a search field. */
  header?: ReactNode;
  /** Shown 8 points from the edges, for rows with a highlight. The title is 20 points from them. */
  children?: ReactNode;
  /** `{ paddingHorizontal: 20 }` aligns a form with the title. */
  contentStyle?: StyleProp<ViewStyle>;
  /** False for content that scrolls by itself, such as a `SheetList`. */
  scrolls?: boolean;
  bounces?: boolean;
  scrollRef?: Ref<ScrollView>;
  footer?: ReactNode;
};

/** Of the window's height, for content that scrolls by itself. */
const LIST_HEIGHT = 0.8;

/** The usual sheet: a header with a close button, scrolling content, and a footer. */
export function BottomSheet(props: BottomSheetProps) {
  const { title, description, header, children, contentStyle, scrolls = true, footer, ...rest } = props;
  const { titleLines, icon, action, closeLabel, bounces = false, scrollRef, ...frame } = rest;
  return (
    <SheetFrame label={title} height={scrolls ? undefined : LIST_HEIGHT} {...frame}>
      <SheetHeader {...{ title, titleLines, description, icon, action, closeLabel }} locked={frame.locked} />
      {header ? <View style={styles.fixedHeader}>{header}</View> : null}
      {scrolls ? (
        <FormScroll
          ref={scrollRef}
          style={styles.scroll}
          contentContainerStyle={[styles.content, contentStyle]}
          bounces={bounces}
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="interactive"
        >
          {children}
        </FormScroll>
      ) : (
        <View style={[styles.fill, styles.content, contentStyle]}>{children}</View>
      )}
      {footer ? <View style={styles.footer}>{footer}</View> : null}
    </SheetFrame>
  );
}

const FormScroll = ({ ref, ...props }: ComponentPropsWithRef<typeof ScrollView>) => (
  <ScrollView ref={useFocusInView(ref)} {...props} />
);

export function SheetHeader({
  title,
  titleLines,
  description,
  icon,
  action,
  closeLabel,
  locked,
}: Pick<
  BottomSheetProps,
  'title' | 'titleLines' | 'description' | 'icon' | 'action' | 'closeLabel' | 'locked'
>) {
  const { t } = useLocalization();
  const reading = useReadingDirection();
  const { dismiss } = useSheetActions();

  return (
    <View style={[styles.header, reading.row]}>
      {icon ? <View style={styles.icon}>{icon}</View> : null}
      <View style={styles.texts}>
        {title ? (
          <Text role="heading" size={25} weight="serif" align="start" numberOfLines={titleLines}>
            {title}
          </Text>
        ) : null}
        {description ? (
          <Text size={13} lineHeight={18} color="mutedForeground" align="start">
            {description}
          </Text>
        ) : null}
      </View>
      {action ? <View style={styles.action}>{action}</View> : null}
      <IconButton
        icon={X}
        label={closeLabel ?? t('actions.close')}
        color="mutedForeground"
        disabled={locked}
        onPress={dismiss}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { alignItems: 'flex-start', paddingHorizontal: 8, paddingBottom: 8 },
  icon: { minHeight: 40, justifyContent: 'center', paddingStart: 12 },
  action: { minHeight: 40, justifyContent: 'center' },
  texts: { flex: 1, gap: 4, paddingHorizontal: 12, paddingTop: 4 },
  fixedHeader: { paddingHorizontal: 20, paddingBottom: 8 },
  scroll: { flexGrow: 0, flexShrink: 1 },
  fill: { flex: 1 },
  content: { paddingHorizontal: 8 },
  // In a sheet that is taller than its content, the free space is above the footer.
  footer: { marginTop: 'auto', paddingTop: 12, paddingHorizontal: 20 },
});
