/** The codes that merchants have handed out. */
export const COUPON = {
  welcome: 'WELCOME10',
  weekend: 'CHENGUANG30',
  feiyu: 'FEIYU15',
  expired: 'SPRING20',
} as const;
