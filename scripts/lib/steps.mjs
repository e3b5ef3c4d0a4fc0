/**
 * Runs steps in parallel and prints their results. A step is { name, run, after?, notDuring? }. `run` returns `ok` and
 * `output`, and for tests also how many have `passed` and `failed`.
 * A step waits for those in `after`, and is skipped if one of them fails. It also waits for those in `notDuring`, but
 * only so that they don't slow each other down.
 */
export async function runSteps(steps) {
  const started = performance.now();
  const running = new Map();
  const widest = Math.max(...steps.map(({ name }) => name.length));

  for (const { name, run, after = [], notDuring = [] } of steps) {
    const result = Promise.all(after.map((earlier) => running.get(earlier))).then(async (needed) => {
      const missing = needed.find(({ ok }) => !ok);
      if (missing) return { name, ok: false, output: `Not run, because "${missing.name}" failed.` };

      await Promise.all(notDuring.map((earlier) => running.get(earlier)));
      const begun = performance.now();
      const outcome = await run().catch((error) => ({ ok: false, output: String(error.stack) }));
      const counts = outcome.passed === undefined ? '' : `  ${outcome.passed} passed`;
      console.log(`${outcome.ok ? '✓' : '✗'} ${name.padEnd(widest)} ${seconds(begun).padStart(7)}${counts}`);
      return { name, ...outcome };
    });
    running.set(name, result);
  }

  const results = await Promise.all(running.values());
  for (const { name, output } of results.filter(({ ok }) => !ok))
    console.log(`\n── ${name} ──\n${output.trim()}`);

  const warnings = results.flatMap(({ ok, output }) => (ok && output?.match(/^⚠ .*$/gm)) || []);
  if (warnings.length > 0) console.log(`\n${[...new Set(warnings)].join('\n')}`);

  const passed = results.reduce((sum, result) => sum + (result.passed ?? 0), 0);
  // A step that fails without a failing test, such as a build, counts as one failure.
  const failed = results.reduce((sum, result) => sum + (result.ok ? 0 : Math.max(result.failed ?? 0, 1)), 0);
  console.log(`\nTook ${seconds(started)}.\n${passed} passed, ${failed} failed`);
  process.exitCode = failed ? 1 : 0;
}

const seconds = (since) => `${((performance.now() - since) / 1000).toFixed(1)} s`;

/** Reads how many tests have passed and failed from a test runner's summary. */
export function countTests({ ok, output }) {
  const summary = /^Tests: .*/m.exec(output)?.[0] ?? output;
  const last = (word) => Number([...summary.matchAll(new RegExp(`(\\d+) ${word}\\b`, 'g'))].at(-1)?.[1] ?? 0);
  return { ok, output, passed: last('passed'), failed: last('failed') };
}
