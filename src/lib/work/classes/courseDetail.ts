// A course's long description is stored as HTML. The app edits it only while it is plain paragraphs.

const TAG = /<[a-z!/]/i;

const decoded = (html: string) =>
  html
    .replaceAll('&nbsp;', ' ')
    .replaceAll('&lt;', '<')
    .replaceAll('&gt;', '>')
    .replaceAll('&quot;', '"')
    .replaceAll('&#39;', "'")
    .replaceAll('&amp;', '&');

const escaped = (line: string) =>
  line.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;');

/** Null for a description with formatting that plain lines would lose. */
export function detailToText(detail: string | null | undefined): string | null {
  const lines = (detail ?? '')
    .trim()
    .replace(/<p\b[^>]*>\s*<br\s*\/?>\s*<\/p>/gi, '<p></p>')
    .replace(/<\/p>\s*<p\b[^>]*>|<br\s*\/?>/gi, '\n')
    .replace(/^<p\b[^>]*>|<\/p>$/gi, '');
  return TAG.test(lines) ? null : decoded(lines);
}

export function textToDetail(text: string): string {
  if (text.trim() === '') return '';
  return text
    .trim()
    .split(/\r\n?|\n/)
    .map((line) => `<p>${escaped(line) || '<br>'}</p>`)
    .join('');
}
