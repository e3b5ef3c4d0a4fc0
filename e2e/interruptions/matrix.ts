import type { FullConfig, Reporter, Suite, TestCase, TestResult } from '@playwright/test/reporter';

const SYMBOLS: Partial<Record<TestResult['status'], string>> = { passed: '✓', failed: '✗', timedOut: '✗' };

/** Prints each result, and at the end a table with a row for each action and a column for each interruption. */
export default class Matrix implements Reporter {
  private readonly results = new Map<string, Map<string, string>>();
  private columns: string[] = [];

  onBegin(_config: FullConfig, suite: Suite) {
    const names = suite.allTests().flatMap(({ title }) => title.split(': ').slice(1));
    this.columns = [...new Set(names)];
    console.log(`${names.length} pairs`);
  }

  onTestEnd({ title }: TestCase, { status, errors }: TestResult) {
    const [action = '', interruption] = title.split(': ');
    if (!interruption) return;
    const row = this.results.get(action) ?? new Map<string, string>();
    this.results.set(action, row.set(interruption, SYMBOLS[status] ?? '–'));
    console.log(
      [`${SYMBOLS[status] ?? '–'} ${title}`, ...errors.map(({ message }) => readable(message))].join(
        '\n    ',
      ),
    );
  }

  onError(error: { message?: string }) {
    console.error(error.message);
  }

  onEnd() {
    const width = Math.max(...[...this.results.keys()].map((name) => name.length));
    const line = (name: string, cells: string[]) => `${name.padEnd(width)}  ${cells.join('  ')}`;
    console.log(`\n\n${line('', this.columns)}`);
    for (const [action, row] of this.results)
      console.log(
        line(
          action,
          this.columns.map((name) => (row.get(name) ?? ' ').padEnd(name.length)),
        ),
      );
  }
}

/** Returns the first lines of an error without their colours. */
const readable = (message = '') =>
  message
    // biome-ignore lint/suspicious/noControlCharactersInRegex: colours begin with one.
    .replace(/\u001b\[\d+m/g, '')
    .split('\n')
    .filter(Boolean)
    .slice(0, 7)
    .join('\n    ');
