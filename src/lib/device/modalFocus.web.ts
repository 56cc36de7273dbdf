import { useEffect } from 'react';
import { UIManager } from 'react-native';

const manager = UIManager as unknown as { focus(element: HTMLElement): void };

/**
 * Once a modal has slid away, the focus goes back to what opened it. For that the page must not scroll, nor may
 * whatever was pressed or written into meanwhile lose it: the press would end on something else.
 */
export function useModalFocus(): void {
  useEffect(() => {
    const { focus } = manager;
    manager.focus = (element) => {
      const isOpener = !element.matches('input, textarea') && !element.closest('[aria-modal]');
      if (!isOpener) focus(element);
      else if (document.activeElement === document.body) element.focus({ preventScroll: true });
    };
    return () => void (manager.focus = focus);
  }, []);
}
