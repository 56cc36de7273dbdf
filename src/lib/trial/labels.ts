export const TRIAL_STATUS_TEXT: Record<number, string> = { 1: '已提交，等待安排', 2: '已安排体验课' };
