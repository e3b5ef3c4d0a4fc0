// Writes simple PDF, Word and PowerPoint files from a list of headings and paragraphs.

export type Passage = { text: string; isHeading: boolean };

/** Leaves out marks such as `**`, the fences of code blocks, and the line "|---|---|" of a table. */
export const markdownPassages = (markdown: string): Passage[] =>
  markdown
    .split('\n')
    .filter((line) => line.trim() && !/^(?:```|[\s|:-]+$)/.test(line))
    .map((line) => ({
      text: line.replace(/^(?:#+|>)\s+|\*\*|`/g, '').replace(/^(\s*)[-*] /, '$1• '),
      isHeading: /^#+\s/.test(line),
    }));

/** Converts the HTML to simple Markdown first: "<h2>Tides</h2>" becomes "# Tides". */
export const htmlPassages = (html: string) =>
  markdownPassages(
    html
      .replace(/<(head|script|style)\b.*?<\/\1>/gis, '')
      .replace(/\s+/g, ' ')
      .replace(/<h[1-6]\b[^>]*>/gi, '\n# ')
      .replace(/<\/(?:h[1-6]|p|div|li|tr)>|<br\s*\/?>/gi, '\n')
      .replace(/<[^>]*>/g, '')
      .replace(/^ +/gm, ''),
  );

const MARGIN = 56;

/** The built-in PDF fonts have only Latin letters, so others become question marks. */
export async function writePdf(title: string, passages: Passage[]) {
  const { PDFDocument, StandardFonts, breakTextIntoLines } = await import('pdf-lib');
  const pdf = await PDFDocument.create();
  pdf.setTitle(title);
  const [regular, bold] = [
    await pdf.embedFont(StandardFonts.Helvetica),
    await pdf.embedFont(StandardFonts.HelveticaBold),
  ];
  const availableLetters = new Set(regular.getCharacterSet());
  let page = pdf.addPage();
  let y = page.getHeight() - MARGIN;

  for (const { text, isHeading } of passages) {
    const [font, size] = isHeading ? [bold, 16] : [regular, 11];
    const latin = Array.from(text, (letter) =>
      availableLetters.has(letter.codePointAt(0) ?? 0) ? letter : '?',
    ).join('');
    const widthOf = (line: string) => font.widthOfTextAtSize(line, size);
    for (const line of breakTextIntoLines(latin, [' '], page.getWidth() - 2 * MARGIN, widthOf)) {
      if (y < 2 * MARGIN) {
        page = pdf.addPage();
        y = page.getHeight() - MARGIN;
      }
      y -= size * 1.6;
      page.drawText(line, { x: MARGIN, y, font, size });
    }
  }
  return Buffer.from(await pdf.save());
}

export async function writeWordFile(title: string, passages: Passage[]) {
  const { Document, HeadingLevel, Packer, Paragraph } = await import('docx');
  const children = passages.map(
    ({ text, isHeading }) => new Paragraph({ text, heading: isHeading ? HeadingLevel.HEADING_2 : undefined }),
  );
  return Packer.toBuffer(new Document({ title, sections: [{ children }] }));
}

export async function writeSlides(title: string, passages: Passage[]) {
  const { default: Presentation } = await import('pptxgenjs');
  // If the text doesn't begin with a heading, the title starts the first slide.
  const slides = passages[0]?.isHeading ? [] : [[title]];
  for (const { text, isHeading } of passages) {
    if (isHeading) slides.push([]);
    slides.at(-1)?.push(text);
  }

  const presentation = Object.assign(new Presentation(), { title });
  for (const [heading = '', ...lines] of slides) {
    presentation
      .addSlide()
      .addText(heading, { x: 0.5, y: 0.3, w: 9, h: 0.9, fontSize: 28, bold: true })
      .addText(lines.join('\n'), { x: 0.5, y: 1.3, w: 9, h: 4, fontSize: 16, valign: 'top' });
  }
  return (await presentation.write({ outputType: 'nodebuffer' })) as Buffer;
}
