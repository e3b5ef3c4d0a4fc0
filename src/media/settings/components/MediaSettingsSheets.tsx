import { useState } from 'react';
import { DEFAULT_IMAGE_CONFIG, normalizeImageConfig } from '@/media/settings/data/imageConfig';
import { DEFAULT_VIDEO_CONFIG, normalizeVideoConfig } from '@/media/settings/data/videoConfig';
import type { ModelCategory } from '@/models/data/catalogue';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { lazySheet } from '@/ui/lazyPart';

const ImageConfigSheet = lazySheet(() => import('./ImageConfigSheet'), 'ImageConfigSheet');
const VideoConfigSheet = lazySheet(() => import('./VideoConfigSheet'), 'VideoConfigSheet');
const MusicConfigSheet = lazySheet(() => import('./MusicConfigSheet'), 'MusicConfigSheet');

type Props = {
  /** The category whose sheet is open. Chat and audio models have none. */
  open: ModelCategory | null;
  model: ModelInfo | null | undefined;
  onClose: () => void;
};

/** The settings sheets for image, video and music models. Keeps the settings as long as it is mounted. */
export function MediaSettingsSheets({ open, model, onClose }: Props) {
  const [image, setImage] = useState(DEFAULT_IMAGE_CONFIG);
  const [video, setVideo] = useState(DEFAULT_VIDEO_CONFIG);

  // Adjusts the settings whenever another model is chosen, even if no sheet is open.
  const [adjustedTo, setAdjustedTo] = useState<Props['model']>();
  if (model !== adjustedTo) {
    setAdjustedTo(model);
    setImage(normalizeImageConfig(image, model));
    setVideo(normalizeVideoConfig(video, model));
  }

  const shared = { model, onClose };
  return (
    <>
      <ImageConfigSheet {...shared} visible={open === 'image'} config={image} onConfigChange={setImage} />
      <VideoConfigSheet {...shared} visible={open === 'video'} config={video} onConfigChange={setVideo} />
      <MusicConfigSheet {...shared} visible={open === 'music'} />
    </>
  );
}
