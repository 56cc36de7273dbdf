// The same texts that the app carries.
import documents from '../../../assets/legal/documents.json' with { type: 'json' };
import facts from '../../../assets/legal/facts.json' with { type: 'json' };
import { escapeHtml } from '../../http/replies.ts';
import { publicPage } from './layout.ts';

const values: Record<string, string | number> = facts;

/**
 * Fills `{NAME}` marks from the facts before escaping, so the filled-in values are escaped too. A
 * name without a fact stays as written, braces included.
 */
const markup = (text: string) =>
  escapeHtml(text.replace(/\{(\w+)\}/g, (mark, name: string) => String(values[name] ?? mark)));

export function legalPage(title: string, document: keyof typeof documents): Response {
  // Flattened so that each heading is followed directly by its own paragraphs.
  const sections = documents[document].flatMap((section) => [
    `<h2>${markup(section.title)}</h2>`,
    ...section.lines.map((line) => `<p>${markup(line)}</p>`),
  ]);
  return publicPage({ title, body: `<article><h1>${markup(title)}</h1>${sections.join('')}</article>` });
}
