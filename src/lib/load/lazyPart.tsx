import { lazy, useState, type ComponentType } from 'react';

export type LazyPart<P> = ComponentType<P> & { preload(): Promise<unknown> };

/**
 * `lazy` for code that may be fetched ahead. `lazy` alone suspends even when the code is there,
 * and React then holds the content back for 300 ms.
 */
export function lazyPart<P extends object>(load: () => Promise<ComponentType<P>>): LazyPart<P> {
  let arrived: ComponentType<P> | undefined;
  const preload = async () => (arrived = await load());
  const awaited = lazy(async () => ({ default: await preload() }));

  function Part(props: P) {
    // Chosen once: another type of element would build the part anew.
    const [Content] = useState<ComponentType<P>>(() => arrived ?? awaited);
    return <Content {...props} />;
  }
  return Object.assign(Part, { preload });
}
