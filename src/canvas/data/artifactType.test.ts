/*
 * Checks which type `detectArtifactType` derives from a fence's label and its code, that long runs
 * don't slow it down, and how `extractCodeFromMarkdown` treats indentation.
 */
import { cpuTime } from '@/testing/cpuTime';
import { detectArtifactType } from './artifactType';
import { extractCodeFromMarkdown } from './extractCode';

// Each row has the expected type, the label and the code. Three bullets are markdown without a
// label but not under "yaml", since a code label rules markdown out. In the last row, the heading
// alone would be enough for markdown, but the import, the constant and the function make three
// signs of code.
test.each([
  ['html', 'python', '<html lang="en">'],
  ['html', '', '<!DOCTYPE html>'],
  ['svg', '', '\n<svg viewBox="0 0 1 1"/>'],
  ['markdown', ' MD ', 'anything'],
  ['react', '', "import { useState } from 'react';\nuseState(0)"],
  // A script that writes a page is no page itself.
  ['python', 'python', "return '''<!doctype html>\n<html><body>Hi</body></html>'''"],
  ['markdown', 'markdown', '# Setup\nPut it into `<html>`.'],
  ['javascript', 'js', "const PORT = 3000;\napp.get('/', (_, res) => res.send('<h1>Hi</h1>'));"],
  ['javascript', 'ts', 'const API = "/a";\nexport const load = async (): Promise<User> => get<User>(API);'],
  ['javascript', 'ts', 'const NONE = 0;\nconst first = <T>(items: T[]) => items[NONE];'],
  ['react', 'tsx', 'export default ({ children }) => (\n  <html lang="en">{children}</html>\n);'],
  ['react', 'js', 'const Row = ({ isOpen }) => isOpen && <li>Open</li>;'],
  ['code', 'terraform', '# The bucket\nresource "bucket" "a" {}'],
  ['react', 'tsx', 'const page = <Page />;'],
  ['react', 'js', 'function Page() { return <b>Hi</b>; }'],
  ['code', 'jsx', 'const page = 1;'],
  ['code', 'bash title="Set up"', '# Install\nnpm ci'],
  ['code', 'yaml', '- a\n- b\n- c\n---'],
  ['javascript', 'ts', 'const page = 1;'],
  ['markdown', '', '- a\n- b\n- c'],
  ['markdown', '', '- a\n\n**b**'],
  ['markdown', 'txt', '| a | b |\n|---|---|\n| 1 | 2 |'],
  ['code', '', '[a](b)'],
  ['code', '', '# A\nimport a from "b";\nconst c = 1;\nfunction d() {}'],
])('%s: %s %j', (type, language, code) => {
  expect(detectArtifactType(language, code)).toBe(type);
});

test.each(['[a](b', '\r', '\r|a'])('a long run of %j doesn’t take quadratic time', (unit) => {
  // "def " and the final "." keep `trim` from removing a run of "\r" before the patterns see it.
  // With "[a](b", the run has 1.5 million characters.
  const text = `def ${unit.repeat(300_000)}.`;
  expect(cpuTime(() => expect(detectArtifactType('', text)).toBe('code'))).toBeLessThan(2000);
});

test('code in a numbered step loses the indentation of its step', () => {
  const reply = '1. Save this:\n\n   ```python\n   if x:\n       go()\n   ```\n';
  // The fence is indented by three spaces, so each line loses three: the seven before "go()"
  // become four.
  expect(extractCodeFromMarkdown(reply)?.code).toBe('if x:\n    go()');
});
