import { useId, useState } from 'react';

const CONTROLS = 'a[href], button, input, textarea, [tabindex="0"]';

/**
 * In some browsers, keys scroll a view only if something in it has the focus. A view without buttons takes the focus
 * itself.
 */
export function useKeyScroll() {
  const id = useId();
  const [needsFocus, setNeedsFocus] = useState(false);

  function measure() {
    const box = document.getElementById(id);
    const scrolls = !!box && (box.scrollHeight > box.clientHeight || box.scrollWidth > box.clientWidth);
    setNeedsFocus(scrolls && !box.querySelector(CONTROLS));
  }

  return { id, tabIndex: needsFocus ? (0 as const) : undefined, onContentSizeChange: measure };
}
