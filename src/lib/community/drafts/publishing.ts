import { currentUserId } from '@/lib/session/authStore';
import { sportName } from '@/lib/sports/catalogue';
import { uploadMedia } from '@/lib/upload/uploadMedia';

import { composeNote, createCommunityPost } from '../api';
import type { ComposeRequest } from '../types';
import { composedChanges, imagesIn, isVideoNote, isWebAddress, postBody, publicUrlOf } from './rules';
import type { PostDraft } from './types';

type Change = (changes: Partial<PostDraft>) => void;

const uploadCover = async (uri: string) =>
  isWebAddress(uri) ? uri : uploadMedia(uri, 'image', `post_cover_${Date.now()}.jpg`);

/** The one picture that the writing help looks at. Its address stays in the draft, to be used again. */
async function uploadForAi({ media, videoCover }: PostDraft, change: Change): Promise<string[]> {
  const [image] = imagesIn(media);
  if (image) {
    const known = publicUrlOf(image);
    const url = known ?? (await uploadMedia(image.uri, 'image', `post_${Date.now()}_ai.jpg`));
    if (!known) change({ media: media.map((item) => (item === image ? { ...item, url } : item)) });
    return [url];
  }
  if (!isVideoNote(media) || !videoCover) return [];
  const videoCoverUrl = await uploadCover(videoCover);
  change({ videoCoverUrl });
  return [videoCoverUrl];
}

export async function runAi(mode: ComposeRequest['mode'], draft: PostDraft, change: Change): Promise<void> {
  const note = await composeNote({
    mode,
    images: await uploadForAi(draft, change),
    sportName: sportName(draft.sportId),
    topics: draft.topics,
    draft: draft.content,
    title: draft.title,
    locationName: draft.location?.name,
  });
  change(composedChanges(draft, note));
}

/** Uploads the note's files and submits it. Answers its review status. */
export async function sendNote(owner: number, draft: PostDraft, onProgress: (text: string) => void) {
  const { media, videoCover } = draft;
  const urls: string[] = [];
  for (const [index, item] of media.entries()) {
    onProgress(`上传中 ${index + 1}/${media.length}`);
    const name = `post_${Date.now()}_${index}.${item.type === 'video' ? 'mp4' : 'jpg'}`;
    urls.push(publicUrlOf(item) ?? (await uploadMedia(item.uri, item.type, name)));
  }

  let coverUrl = '';
  if (isVideoNote(media) && videoCover) {
    onProgress('上传封面…');
    coverUrl = draft.videoCoverUrl || (await uploadCover(videoCover));
  }

  if (currentUserId() !== owner) throw new Error('账号已切换，请返回草稿箱重新打开');
  onProgress('正在提交…');
  return (await createCommunityPost(postBody(draft, urls, coverUrl))).status;
}
