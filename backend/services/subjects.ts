import type { Subject } from '../http/subject.ts';
import { location } from './location/subject.ts';
import { model } from './model/subject.ts';
import { push } from './push/subject.ts';
import { session } from './session/subject.ts';
import { speech } from './speech/subject.ts';
import { upload } from './upload/subject.ts';
import { wechat } from './wechat/subject.ts';
import { workSession } from './workSession/subject.ts';

/** What is not the club's business: the two sign-ins, and the services around the platform. */
// prettier-ignore
export const serviceSubjects: readonly Subject[] = [
  session,
  workSession,
  push,
  upload,
  speech,
  model,
  location,
  wechat,
];
