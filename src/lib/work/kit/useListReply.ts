import { useRef, useState } from 'react';

/**
 * What the newest reply of a list says above its rows. It stays until the next request has ended. One that fails takes
 * it away only if it had other filters, since the rows of the same filters stay too.
 */
export function useListReply<Reply>(filters: string) {
  const [last, setLast] = useState<{ filters: string; reply: Reply } | null>(null);
  const newest = useRef<unknown>(null);

  function follow(request: Promise<Reply>) {
    newest.current = request;
    const isNewest = () => newest.current === request;
    void request.then(
      (reply) => isNewest() && setLast({ filters, reply }),
      () => isNewest() && setLast((kept) => (kept?.filters === filters ? kept : null)),
    );
  }

  return { reply: last?.reply, follow };
}
