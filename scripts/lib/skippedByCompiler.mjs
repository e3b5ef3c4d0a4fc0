import { transformSync } from '@babel/core';
import reactCompiler from 'babel-plugin-react-compiler';

/** Returns what React Compiler can't compile in a file, as `{ line, name, reason }`. */
export function skippedByCompiler(source, filename) {
  const lines = source.split('\n');
  const skipped = new Map();

  function logEvent(_file, { kind, fnLoc, detail, data }) {
    // Ignores "CompileSkip", which is for functions that opt out with 'use no memo'.
    if (kind !== 'CompileError' && kind !== 'PipelineError') return;
    const start = fnLoc?.start.line ?? 1;
    if (skipped.has(start)) return;
    skipped.set(start, {
      line: detail?.primaryLocation?.()?.start?.line ?? start,
      name: /\b(?:function|const) (\w+)/.exec(lines[start - 1])?.[1] ?? `the function in line ${start}`,
      reason: detail?.reason ?? String(data).split('\n')[0],
    });
  }

  transformSync(source, {
    filename,
    code: false,
    babelrc: false,
    configFile: false,
    parserOpts: { plugins: filename.endsWith('x') ? ['typescript', 'jsx'] : ['typescript'] },
    plugins: [[reactCompiler, { target: '19', panicThreshold: 'none', logger: { logEvent } }]],
  });
  return [...skipped.values()];
}
