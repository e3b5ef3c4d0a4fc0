/*
 * Covers the screen with one image, a counter above it and a caption between two arrows below it.
 * It keeps no state: the parent passes the index and changes it when an arrow calls
 * `onIndexChange`. An image that failed to load is replaced by a card that can retry it. The close
 * button, the backdrop and the window's own close request all call `onClose`.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import X from 'lucide-react-native/icons/x';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { MediaFailureCard } from '@/media/components/MediaFailureCard';
import { PrivateImage } from '@/media/components/PrivateImage';
import type { PrivateImages } from '@/media/components/usePrivateImages';
import type { FanoutTask } from '@/plans/data/run/stepOutputs';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { Backdrop } from '@/ui/overlay/Backdrop';
import { OverlayWindow } from '@/ui/overlay/OverlayWindow';
import { Row } from '@/ui/Row';
import { SheetFade } from '@/ui/sheet/SheetFade';
import { usePlanText } from '../planLook';

/**
 * `index` counts within `tasks`, which the grid has already cut down to completed tasks with a
 * URL. The counter therefore gives the number of images, not of all the step's tasks.
 */
type Props = {
  tasks: FanoutTask[];
  index: number;
  images: PrivateImages;
  onIndexChange: (index: number) => void;
  onClose: () => void;
};

/** Shows a step's images one at a time, in full size. */
export function FanoutLightbox({ tasks, index, images, onIndexChange, onClose }: Props) {
  const { t } = useLocalization();
  const text = usePlanText();
  const { top, bottom } = useSafeAreaInsets();
  const task = tasks[index];
  // The list can get shorter while the window is open, which may leave the index past its end.
  // Nothing is drawn then. The check has to stay below the hooks, which must run on every render.
  if (!task) return null;
  // Shared by both arrows. `as const` keeps the haptic's name a literal type instead of a plain
  // string.
  const pager = { color: '#ffffff', disabledOpacity: 0.3, haptic: 'selection' } as const;

  // The backdrop comes first, so the bars and the image are drawn over it. The arrows are disabled
  // at the ends, which keeps the index from 0 to `tasks.length - 1`; with a single image, both
  // are. The caption is the prompt, or the output if there is no prompt.
  return (
    <OverlayWindow visible label={text('Generated item')} onRequestClose={onClose}>
      <SheetFade>
        <View style={[styles.window, { paddingTop: top, paddingBottom: bottom }]}>
          <Backdrop pointerOnly color="rgba(0, 0, 0, 0.94)" onPress={onClose} />
          <Row style={styles.bar}>
            <Text color="#ffffff" weight="medium" style={styles.position}>
              {text('{{p0}} of {{p1}}', { p0: index + 1, p1: tasks.length })}
            </Text>
            <IconButton icon={X} label={t('actions.close')} color="#ffffff" onPress={onClose} />
          </Row>
          {images.hasFailed(task.url) ? (
            <View style={[styles.stage, styles.failed]}>
              <MediaFailureCard
                compact
                kind="image"
                aspect={1}
                onRetry={() => images.retry(task.url)}
                style={styles.failure}
              />
            </View>
          ) : (
            <View style={[styles.stage, styles.untouched]}>
              <PrivateImage
                images={images}
                url={task.url}
                alt={task.prompt || text('Generated item')}
                fit="contain"
                style={StyleSheet.absoluteFill}
              />
            </View>
          )}
          <Row gap={8} style={styles.bar}>
            <IconButton
              {...pager}
              icon={ChevronLeft}
              label={text('Previous')}
              disabled={index === 0}
              onPress={() => onIndexChange(index - 1)}
            />
            <ScrollView style={styles.caption}>
              <Text size={13} lineHeight={18} align="center" color="rgba(255, 255, 255, 0.75)">
                {task.prompt || task.output}
              </Text>
            </ScrollView>
            <IconButton
              {...pager}
              icon={ChevronRight}
              label={text('Next')}
              disabled={index === tasks.length - 1}
              onPress={() => onIndexChange(index + 1)}
            />
          </Row>
        </View>
      </SheetFade>
    </OverlayWindow>
  );
}

/**
 * The stage takes the height that the two bars leave. Its failed form uses `box-none`, so the card
 * receives presses while the space around it still passes them to the backdrop. The caption stops
 * at 72, which is four lines of 18, and scrolls beyond that.
 */
const styles = StyleSheet.create({
  window: { flex: 1 },
  bar: { padding: 8 },
  position: { flex: 1, paddingHorizontal: 12 },
  stage: { flex: 1 },
  // Lets presses through to the backdrop, which closes the window.
  untouched: { pointerEvents: 'none' },
  failed: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
  failure: { maxWidth: 240 },
  caption: { flex: 1, maxHeight: 72 },
});
