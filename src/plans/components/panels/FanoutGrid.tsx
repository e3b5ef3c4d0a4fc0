/*
 * Lays out a fan-out step's tasks as tiles, three to a row, and opens the finished images in a
 * lightbox. Each task becomes a failed, a skipped or a result tile. The grid holds the position of
 * the image being viewed and the one `images` object that tiles and lightbox share, so both look
 * up load failures in the same place. Pressing a tile sets the position, the lightbox moves it,
 * and closing sets it to null.
 */
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import ImageOff from 'lucide-react-native/icons/image-off';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { BlockedMediaRow } from '@/chat/messages/components/images/MediaGate';
import { PrivateImage } from '@/media/components/PrivateImage';
import { type PrivateImages, usePrivateImages } from '@/media/components/usePrivateImages';
import type { FanoutTask } from '@/plans/data/run/stepOutputs';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Row } from '@/ui/Row';
import { usePlanText, useTint } from '../planLook';
import { layout, Panel, TintButton } from '../planParts';
import { FanoutLightbox } from './FanoutLightbox';

type FanoutGridProps = {
  tasks: FanoutTask[];
  chatId: string | null;
  /** Undefined while items can't be generated again. */
  onRetry?: (itemId: string) => void;
};

/**
 * Each cell has half of this as padding, so two neighbors are 3.5 + 3.5 = 7 apart. The grid's
 * negative margin of 3.5 takes the padding off the outer edges.
 */
const GAP = 7;

/** Shows what a step has generated for each item of a list. */
export function FanoutGrid({ tasks, chatId, onRetry }: FanoutGridProps) {
  const text = usePlanText();
  const images = usePrivateImages(chatId);
  // A position in `viewable`, not in `tasks`. With a failed task followed by two finished images,
  // the last image is at 1, though it is the third tile.
  const [viewed, setViewed] = useState<number | null>(null);
  // Holds the same task objects as `tasks`, which is why `includes` and `indexOf` can find a
  // tile's task below. A completed task that has only text is left out and can't be opened.
  const viewable = tasks.filter(({ status, url }) => status === 'completed' && url);
  const failed = tasks.filter(({ status }) => status === 'failed').length;

  // The filter above doesn't narrow the type of `url`, so `flatMap` turns a missing one into an
  // empty list to get plain strings.
  return (
    <View style={layout.stack}>
      <BlockedMediaRow urls={viewable.flatMap(({ url }) => url || [])} />
      <Row style={styles.grid}>
        {tasks.map((task) => (
          <View key={task.taskId} style={styles.cell}>
            <Tile
              task={task}
              images={images}
              onRetry={onRetry}
              onOpen={viewable.includes(task) ? () => setViewed(viewable.indexOf(task)) : undefined}
            />
          </View>
        ))}
      </Row>
      {failed > 0 && (
        <SecondaryText size={11}>
          {text('{{p0}} of {{p1}} failed — retry just those, not the batch.', {
            p0: failed,
            p1: tasks.length,
          })}
        </SecondaryText>
      )}
      {viewed !== null && (
        <FanoutLightbox
          tasks={viewable}
          index={viewed}
          images={images}
          onIndexChange={setViewed}
          onClose={() => setViewed(null)}
        />
      )}
    </View>
  );
}

/**
 * Without `onOpen`, the tile is still drawn but can't be pressed.
 */
type TileProps = Pick<FanoutGridProps, 'onRetry'> & {
  task: FanoutTask;
  images: PrivateImages;
  onOpen?: () => void;
};

/**
 * Failed and skipped tasks return early. Any other status reaches the last branch, which shows an
 * image if there is a URL, or else the output text.
 */
function Tile({ task, images, onRetry, onOpen }: TileProps) {
  const { status, url, output, error, warning, itemId } = task;
  const text = usePlanText();
  const tint = useTint();
  // Task indexes start at 0, but people count from 1. The number comes from the task and not from
  // its place in the grid.
  const number = task.index + 1;

  // The tile shows only an icon, so the error text goes into its accessibility label. The retry
  // button is a sibling of the labelled view, because an `accessible` view would hide it from
  // screen readers. A retry names the item, not the task.
  if (status === 'failed') {
    return (
      <Panel tone="primary" fill={0.07} border={0.4} style={styles.tile}>
        <View
          accessible
          role="img"
          aria-label={text('Item {{p0}} failed{{p1}}', { p0: number, p1: error && `: ${error}` })}
        >
          <Icon source={CircleAlert} size={16} color="primary" />
        </View>
        {onRetry && (
          <TintButton
            color="primary"
            tintOpacity={0.1}
            label={text('Retry')}
            accessibilityLabel={text('Retry item {{p0}}', { p0: number })}
            haptic="lightImpact"
            onPress={() => onRetry(itemId)}
          />
        )}
      </Panel>
    );
  }
  if (status === 'skipped')
    return (
      <Panel fill={0.02} style={styles.tile}>
        <SecondaryText size={11}>{text('Skipped')}</SecondaryText>
      </Panel>
    );

  // A load failure is tested before the URL alone, since a failed image still has its URL. Such a
  // tile can still be opened, and the lightbox then offers to load the image again. A tile that
  // can't be opened keeps full opacity, as nothing is wrong with its result.
  return (
    <Pressable
      accessibilityLabel={text('Open item {{p0}} full size', { p0: number })}
      haptic="selection"
      disabled={!onOpen}
      disabledOpacity={1}
      onPress={onOpen}
    >
      <Panel style={styles.tile}>
        {url && images.hasFailed(url) ? (
          <Icon source={ImageOff} size={20} color="destructive" />
        ) : url ? (
          <PrivateImage
            images={images}
            url={url}
            alt={text('Generated item {{p0}}', { p0: number })}
            fit="contain"
            style={StyleSheet.absoluteFill}
          />
        ) : (
          <SecondaryText size={11} align="center" numberOfLines={3}>
            {output || text('Done')}
          </SecondaryText>
        )}
        {warning ? <View style={[styles.warning, { backgroundColor: tint('warning', 1) }]} /> : null}
      </Panel>
    </Pressable>
  );
}

/**
 * Three cells of 33.33% take 99.99% of the row, so rounding doesn't push the third one to the next
 * line.
 */
const styles = StyleSheet.create({
  grid: { flexWrap: 'wrap', margin: -GAP / 2 },
  cell: { width: '33.33%', padding: GAP / 2 },
  tile: {
    height: 88,
    padding: 4,
    borderRadius: 9,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  warning: { position: 'absolute', top: 6, right: 6, width: 6, height: 6, borderRadius: 3 },
});
