/** Shows a page that someone else wrote: its scripts do not run and its links lead nowhere. Fills its parent. */
export interface HtmlViewProps {
  html: string;
  /** What a screen reader calls it. */
  label: string;
}
