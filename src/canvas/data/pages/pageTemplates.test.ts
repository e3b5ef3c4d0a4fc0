import { createHash } from 'node:crypto';
import { libraryUrl, PAGE_LIBRARIES } from './pageLibraries';
import { buildHtmlTemplate } from './pageTemplates';

test.each(['react', 'reactDom', 'babel', 'mermaid'] as const)(
  'the address and the hash of %s are those of its package',
  async (name) => {
    const bytes = Buffer.from(await (await fetch(libraryUrl(name))).arrayBuffer());
    expect(`sha384-${createHash('sha384').update(bytes).digest('base64')}`).toBe(
      PAGE_LIBRARIES[name].integrity,
    );
  },
);

test('what goes into the head goes there as it is, and never into a header', () => {
  expect(buildHtmlTemplate('<html dir="rtl"><head id=a></head>', false, '$&')).toMatch(
    /^<html dir="rtl"><head id=a><style>.*<\/script>\$&<style/s,
  );
  expect(buildHtmlTemplate('<html><header></header>', false)).toBe('<html dir="auto"><header></header>');
});
