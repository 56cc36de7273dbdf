// Long, and rarely read: reach this file through `import()` or from a lazy route. The texts are data, because
// the backend serves the same ones as web pages.
import documents from '../../../assets/legal/documents.json';
import facts from '../../../assets/legal/facts.json';
import { CONTACT_EMAIL, type LegalSection } from './about';

const values: Record<string, string | number> = { ...facts, CONTACT_EMAIL };

const fill = (text: string) =>
  text.replace(/\{(\w+)\}/g, (mark, name: string) => String(values[name] ?? mark));

const sectionsOf = (document: { title: string; lines: string[] }[]): readonly LegalSection[] =>
  document.map(({ title, lines }) => ({ title: fill(title), body: fill(lines.join('\n')) }));

export const TERMS = sectionsOf(documents.terms);
export const MERCHANT_AGREEMENT = sectionsOf(documents.merchantAgreement);
export const CONSUMER_PROTECTION = sectionsOf(documents.consumerProtection);
export const PRIVACY = sectionsOf(documents.privacy);
export const ABOUT = sectionsOf(documents.about);
