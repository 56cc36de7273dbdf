/*
 * Plays both sides of a direct upload. The platform signs a permit for a new key, and the storage
 * route takes a file that comes with that permit, without asking who sends it.
 */
import { MINUTE, now } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { readSigned, sign } from '../../core/signature.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Subject } from '../../http/subject.ts';
import { filePath, newFileKey, readUpload, serveFile, storeFile } from './files.ts';

const POLICY_LIFE = 15 * MINUTE;

interface Permit {
  key: string;
  expires: number;
}

export const upload: Subject = {
  routes: {
    'GET /v1/file/img/upload-policy'(call) {
      requireMember(call);
      const key = newFileKey(call.text('file_name'), call.text('media_type', 'image'));
      // The signed text travels as two form fields, which the storage route joins again with a dot
      // before reading it.
      const [policy, signature] = sign({ key, expires: now() + POLICY_LIFE } satisfies Permit).split('.');
      const host = `${call.origin}/files`;
      return { key, host, url: filePath(key), policy, signature, OSSAccessKeyId: 'stand-in' };
    },

    // The object storage: it knows no members, only the permits that the platform has signed.
    async 'POST /files'(call) {
      const { form, file } = await readUpload(call);
      const permit = readSigned<Permit>(['policy', 'signature'].map((name) => form.get(name)).join('.'));
      // The form's key must equal the signed one, and a permit is already void at the moment it
      // expires.
      if (!permit || permit.key !== form.get('key') || permit.expires <= now()) refuse('上传凭证无效', 403);
      await storeFile(file, permit.key);
    },

    'GET /files/:key': serveFile,
  },
};
