export interface MotionMoment {
  url: string;
  /** The frame's number, by which the report's texts name it. */
  index: number;
  phase: string;
}

export const momentsOf = (frames: readonly string[] = [], phases: readonly string[] = []): MotionMoment[] =>
  frames
    .map((url, n) => ({ url, index: n + 1, phase: phases[n] ?? '' }))
    .filter(({ url, phase }) => url !== '' && phase !== '无关');

/** A moment of contact or release. */
export const isKeyPhase = (phase = '') => /击球|出手|起跳|触球|触地|出拳|踢击|出杆|入水/.test(phase);
