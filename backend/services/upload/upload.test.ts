/*
 * Takes an upload through its whole course: a member asks for a policy, posts the file with the
 * policy's fields, and reads it back.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE } from '../../core/cast.ts';
import { createApp } from '../../http/createApp.ts';
import { connect } from '../../testing/connect.ts';
import { upload } from './subject.ts';

const storage = createApp([upload]);

const policyFor = (name: string) =>
  connect(PEOPLE.regular)<Record<'key' | 'host' | 'url' | 'policy' | 'signature', string>>(
    `GET /v1/file/img/upload-policy?file_name=${name}&media_type=image`,
  );

test('a file is stored only under the key of its policy, and served back with its length', async () => {
  // `url` is left out of the form; the rest is posted as it came, save for what `changes`
  // overrides.
  const { host, url, ...fields } = await policyFor('avatar.jpg');
  async function post(changes: object) {
    const body = new FormData();
    for (const [name, value] of Object.entries({ ...fields, ...changes })) body.append(name, value);
    body.append('file', new Blob(['12345']), 'avatar.jpg');
    return (await storage.request(host, { method: 'POST', body })).status;
  }

  // Both are refused: the first key is not the signed one, and the second form has lost its
  // signature.
  assert.deepEqual([await post({ key: 'x.jpg' }), await post({ signature: '' })], [403, 403]);
  assert.equal(await post({}), 200);
  assert.equal((await storage.request(url, { method: 'HEAD' })).headers.get('content-length'), '5');
  // Refused before anything is signed, as `.html` has no known type.
  await assert.rejects(policyFor('page.html'), /不支持的文件类型/);
});
