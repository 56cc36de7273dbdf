const OPENS_MS = 600;

/** A browser does not tell whether a dialler opened. On a computer, one that did has taken the focus from the page. */
export const openDialler = (url: `tel:${string}`) =>
  new Promise<boolean>((resolve) => {
    window.addEventListener('blur', () => resolve(true), { once: true });
    setTimeout(() => resolve(/Mobi/.test(navigator.userAgent)), OPENS_MS);
    window.location.assign(url);
  });
