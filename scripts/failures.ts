// For `node --test`: what failed, and why. Its own short reporter does not say what kept a file from starting.
import { Transform } from 'node:stream';
import { spec, type TestEvent } from 'node:test/reporters';

const withoutPasses = new Transform({
  objectMode: true,
  transform: (event: TestEvent, _, done) => done(null, event.type === 'test:pass' ? undefined : event),
});

export default withoutPasses.compose(new spec());
