import { readdirSync } from 'node:fs';
import { join } from 'node:path';

/**
 * Returns the default exports of all files in the folder and its subfolders. Skips tests, and files without a default
 * export.
 */
export function findExports<Export>(folder: string): Export[] {
  return readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    .sort()
    .flatMap((file) => {
      const module: { default?: Export } = require(join(folder, file));
      return module.default ? [module.default] : [];
    });
}
