const LINE = /.{1,40}/g;

// One of the Chinese fonts that every PDF viewer supplies, so that none is embedded.
const FONT = `<< /Type /Font /Subtype /Type0 /BaseFont /STSong-Light /Encoding /UniGB-UCS2-H /DescendantFonts [
  << /Type /Font /Subtype /CIDFontType0 /BaseFont /STSong-Light /W [1 95 500]
     /CIDSystemInfo << /Registry (Adobe) /Ordering (GB1) /Supplement 2 >> /FontDescriptor 6 0 R >> ] >>`;

const FONT_DESCRIPTOR = `<< /Type /FontDescriptor /FontName /STSong-Light /Flags 6 /FontBBox [-25 -254 1000 880]
  /ItalicAngle 0 /Ascent 880 /Descent -120 /CapHeight 880 /StemV 93 >>`;

const showLine = (line: string) => `<${Buffer.from(line, 'utf16le').swap16().toString('hex')}> Tj T*`;

/** One A4 page of paragraphs. The file is plain ASCII, so its lengths are those of the text. */
export function textPdf(paragraphs: string[]): string {
  const lines = paragraphs.flatMap((paragraph) => paragraph.match(LINE) ?? ['']);
  const page = `BT /F1 12 Tf 22 TL 56 780 Td\n${lines.map(showLine).join('\n')}\nET`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${page.length} >>\nstream\n${page}\nendstream`,
    FONT,
    FONT_DESCRIPTOR,
  ];

  let body = '%PDF-1.4\n';
  let offsets = '0000000000 65535 f \n';
  objects.forEach((object, index) => {
    offsets += `${String(body.length).padStart(10, '0')} 00000 n \n`;
    body += `${index + 1} 0 obj\n${object}\nendobj\n`;
  });
  const size = objects.length + 1;
  const trailer = `trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${body.length}\n%%EOF\n`;
  return `${body}xref\n0 ${size}\n${offsets}${trailer}`;
}
