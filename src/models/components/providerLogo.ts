/*
 * Maps a provider's name to a colour and the SVG shapes that `ProviderIcon` draws. Names are
 * normalised before the lookup, and unknown ones get a grey generic icon. The small helpers build
 * path strings or wrap them as filled or stroked shapes.
 */
import { lookUp } from '@/services/parse';
import logos from './providerLogos.json';

/** A path on a square of 24 units. It is filled, unless `lineWidth` is set. */
type Shape = { d: string; opacity?: number; lineWidth?: number };

type ProviderLogo = {
  color: string;
  /**
   * `ProviderIcon` uses `d` as the React key, so the paths within one logo must differ.
   */
  shapes: Shape[];
  /** Whether the colour is too dark for a dark background. */
  isDark?: boolean;
};

/**
 * Two half circles, since an SVG arc that ends where it starts draws nothing. `circle(12, 12, 10)`
 * starts at 2 12, goes 20 to the right and then 20 back.
 */
const circle = (x: number, y: number, r: number) =>
  `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0z`;

/**
 * A rounded square with its top left corner at x, y. Each side is 1.5 + 4 + 1.5 = 7 units, so
 * tiles at 3 and 14 leave a gap of 4.
 */
const tile = (x: number, y: number) =>
  `M${x + 1.5} ${y}h4a1.5 1.5 0 0 1 1.5 1.5v4a1.5 1.5 0 0 1-1.5 1.5h-4a1.5 1.5 0 0 1-1.5-1.5v-4a1.5 1.5 0 0 1 1.5-1.5z`;

const filled = (d: string) => [{ d }];
const line = (d: string, width = 2) => [{ d, lineWidth: width }];

/**
 * An exclamation mark in a disc. The icon's "evenodd" rule turns the two inner rectangles into
 * holes.
 */
const GENERIC = filled(`${circle(12, 12, 10)}M11 7h2v6h-2zM11 15h2v2h-2z`);

/**
 * Shared by two keys, because `normalizeProvider` removes spaces and underscores but keeps
 * hyphens.
 */
const blackForestLabs: ProviderLogo = {
  color: '#1F2937',
  isDark: true,
  shapes: line('M7 12h6a3.75 3.75 0 0 0 0-7.5H7v15h7a3.75 3.75 0 0 0 0-7.5z', 3),
};

/** The shapes in `logos` are real logos with a free licence. We have drawn the others. */
const LOGOS: Record<string, ProviderLogo> = {
  openai: {
    color: '#10A37F',
    shapes: line(
      'M12 2l8.7 5v10L12 22l-8.7-5V7zM12 2l4.3 7.5v5L12 17l-4.3-2.5v-5L12 7l8.7 0M20.7 17H12M12 22l-4.3-7.5M3.3 17l4.4-7.5M3.3 7H12M20.7 7l-4.4 7.5M12 7l4.3 2.5',
      1.5,
    ),
  },
  anthropic: { color: '#D97706', shapes: filled(logos.anthropic) },
  google: { color: '#4285F4', shapes: filled(logos.google) },
  meta: { color: '#0668E1', shapes: filled(logos.meta) },
  mistral: { color: '#FF7000', shapes: filled(logos.mistral) },
  perplexity: { color: '#20B8CD', shapes: filled(logos.perplexity) },
  cohere: { color: '#39594D', isDark: true, shapes: line('M18 6.7a8 8 0 1 0 0 10.6', 4) },
  deepseek: { color: '#4D6BFE', shapes: filled(logos.deepseek) },
  qwen: { color: '#6366F1', shapes: line(circle(12, 12, 9) + circle(12, 12, 4), 2.5) },
  fal: {
    color: '#7C3AED',
    shapes: [
      { d: tile(3, 3) },
      { d: tile(14, 3) + tile(3, 14), opacity: 0.6 },
      { d: tile(14, 14), opacity: 0.35 },
    ],
  },
  'black-forest-labs': blackForestLabs,
  blackforestlabs: blackForestLabs,
  groq: { color: '#F55036', shapes: line('M12 2l10 5-10 5L2 7zM2 12l10 5 10-5M2 17l10 5 10-5') },
  xai: { color: '#111827', isDark: true, shapes: line('M4 8l10 12M4 20l4-5M12 10l5-6M20 9v11', 2.5) },
  kwaipilot: { color: '#2563EB', shapes: GENERIC },
  minimax: { color: '#7C3AED', shapes: line('M3 10v4M7.5 6v12M12 3v18M16.5 7v10M21 10v4', 2.5) },
  together: { color: '#0EA5E9', shapes: GENERIC },
  fireworks: { color: '#FF6B35', shapes: GENERIC },
  bytedance: { color: '#111827', isDark: true, shapes: filled(logos.bytedance) },
  nvidia: { color: '#76B900', shapes: filled(logos.nvidia) },
  moonshot: { color: '#6366F1', shapes: filled('M21 12.8A9 9 0 1 1 11.2 3a7 7 0 0 0 9.8 9.8z') },
  allenai: { color: '#2563EB', shapes: filled('M10 3h4l7 18h-4l-1.5-4h-7L7 21H3zM12 7.5L9.6 14h4.8z') },
};

const UNKNOWN: ProviderLogo = { color: '#6B7280', shapes: GENERIC };

/**
 * "Black Forest Labs" becomes "blackforestlabs". Keys in `LOGOS` must already have this form, or
 * they are never found.
 */
export const normalizeProvider = (name: string) =>
  name
    .toLowerCase()
    .replace(/[\s_]/g, '')
    .replace(/^x-ai$/, 'xai');

export const providerLogo = (name: string) => lookUp(LOGOS, normalizeProvider(name)) ?? UNKNOWN;
