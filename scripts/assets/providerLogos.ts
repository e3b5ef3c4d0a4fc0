/**
 * Copies the few logos that the app shows from Simple Icons (CC0), which is too large to bundle: `npx tsx
 * scripts/assets/providerLogos.ts`.
 */
import { writeFileSync } from 'node:fs';
import {
  siAnthropic,
  siBytedance,
  siDeepseek,
  siGoogle,
  siMeta,
  siMistralai,
  siNvidia,
  siPerplexity,
} from 'simple-icons';

const logos = {
  anthropic: siAnthropic,
  bytedance: siBytedance,
  deepseek: siDeepseek,
  google: siGoogle,
  meta: siMeta,
  mistral: siMistralai,
  nvidia: siNvidia,
  perplexity: siPerplexity,
};

const paths = Object.entries(logos).map(([name, { path }]) => [name, path]);
writeFileSync(
  'src/models/components/providerLogos.json',
  `${JSON.stringify(Object.fromEntries(paths), null, 2)}\n`,
);
