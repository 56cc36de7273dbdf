/** Does nothing: only a browser shows the title of a page, on its tab and in its history. */
export const showTitle = (_title: string) => (): void => {};
