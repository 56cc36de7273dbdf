import { useEffect } from 'react';
import { UIManager } from 'react-native';

const manager = UIManager as unknown as { focus(element: HTMLElement): void };

/**
 * Gives the focus back to what opened a modal, once that has slid away. It neither scrolls the page nor takes the focus
 * from something that was pressed or typed into meanwhile: the press would end on something else.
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
