/*
 * A body that arrives one byte at a time must yield the same events as one that arrives whole, and
 * a broken one only those that were complete.
 */
import { readEventStream } from './eventStream';
import { NetworkError } from './refusal';

/** Byte by byte, so that every character and every line ending is split. */
function trickle(text: string, failure?: Error) {
  const bytes = [...new TextEncoder().encode(text)];
  return new ReadableStream<Uint8Array>({
    pull(stream) {
      // A stream that errors discards what is still queued, so the failure waits for a pull after
      // the last byte.
      if (bytes.length > 0) stream.enqueue(Uint8Array.from(bytes.splice(0, 1)));
      else if (failure) stream.error(failure);
      else stream.close();
    },
  });
}

// One space after the colon is removed, so 'data:  a' keeps its second. A line that begins with a
// space is no data line, and an event without data lines, such as the ping, is not handed over.
test.each([
  ['characters of several bytes', 'data: 网球🎾\n\ndata:二\n\n', [['网球🎾'], ['二']]],
  ['carriage returns', 'data: a\r\n\r\ndata: b\rc\r\n\r\n', [['a'], ['bc']]],
  ['several data lines among others', 'event: x\ndata:  a\n data: no\ndata: b\n\n: ping\n\n', [[' a', 'b']]],
  ['a last event left open', 'data: a\n\ndata: b', [['a'], ['b']]],
  ['white space at the end', 'data: a\n\n \n', [['a']]],
])('%s', async (_, body, expected) => {
  const events: string[][] = [];
  await readEventStream(trickle(body), (lines) => events.push(lines));
  expect(events).toEqual(expected);
});

test('a cut stream fails after its whole events, and drops the half one', async () => {
  const onEvent = jest.fn();
  const cut = trickle('data: a\n\ndata: b', new TypeError('terminated'));
  await expect(readEventStream(cut, onEvent)).rejects.toThrow(NetworkError);
  expect(onEvent.mock.calls).toEqual([[['a']]]);
});
