import { File, UploadType } from 'expo-file-system';

import type { OpenLocalFile } from './localFile.types';

/** The picker turns every picture into a PNG or a JPEG, but keeps the ending of its old name. */
const typeOf = ({ type }: File) => (type.startsWith('image/') && type !== 'image/png' ? 'image/jpeg' : type);

export const openLocalFile: OpenLocalFile = async (uri) => {
  const file = new File(/^[a-z]+:\/\//i.test(uri) ? uri : `file://${uri}`);
  if (!file.exists) return null;
  const type = typeOf(file);
  return {
    type,
    size: file.size ?? 0,
    appendTo(form, field, name) {
      // Expo's fetch reads only these three fields. Of the file itself it would send the name on disk.
      const part: Partial<File> = { name, type, bytes: () => file.bytes() };
      form.append(field, part as Blob);
    },
    async postFromDisk(url, parameters, fieldName, signal) {
      const reply = await file.upload(url, {
        uploadType: UploadType.MULTIPART,
        parameters,
        fieldName,
        signal,
      });
      return reply.status;
    },
  };
};
