export type ImageGenerationConfig = {
  /** "auto", or width and height as in "16:9". */
  aspectRatio: string;
  imageSize: '1K' | '2K' | '4K';
  quality: 'low' | 'medium' | 'high';
};

export const DEFAULT_IMAGE_CONFIG: ImageGenerationConfig = {
  aspectRatio: '1:1',
  imageSize: '1K',
  quality: 'low',
};
