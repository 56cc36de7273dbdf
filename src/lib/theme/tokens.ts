// The tokens live in lib so that label tables can name a tint; components take them from the kit.
export const colors = {
  primary: '#2563FF',
  primarySoft: '#EAF0FF',
  primaryPressed: '#1C50D6',
  accent: '#FF2D55',
  accentSoft: '#FFEAEF',
  teal: '#00C2A8',
  tealSoft: '#E3FAF6',
  amber: '#FFB020',
  violet: '#7C5CFC',
  danger: '#DC2626',
  wechat: '#07C160',
  ink: '#0B1220',
  inkSecondary: '#5A6472',
  inkTertiary: '#99A1AD',
  inkDisabled: '#C2C8D0',
  bg: '#F6F7F9',
  surface: '#FFFFFF',
  surfaceAlt: '#F1F3F6',
  overlay: 'rgba(11,18,32,0.45)',
  border: '#ECEEF2',
  borderStrong: '#E1E4EA',
  white: '#FFFFFF',
  black: '#000000',
  star: '#FFC93C',
  rating: '#FF5A23',
  ratingEmpty: '#E6E8EC',
} as const;

export const spacing = { xs: 4, sm: 8, md: 12, lg: 16, xl: 20, xxl: 24, xxxl: 32 } as const;

export const radius = { sm: 8, md: 12, lg: 16, xl: 20, xxl: 28, pill: 999 } as const;

export const font = {
  size: { xs: 11, sm: 12, md: 13, base: 15, lg: 17, xl: 20, xxl: 24, display: 30 },
  weight: { regular: '400', medium: '500', semibold: '600', bold: '700', heavy: '800' },
} as const;

export const shadow = {
  raised: { boxShadow: '0 1px 4px rgba(11,18,32,0.08)' },
  card: { boxShadow: '0 4px 12px rgba(11,18,32,0.06)' },
  float: { boxShadow: '0 8px 20px rgba(11,18,32,0.16)' },
} as const;

export const HIT_SLOP_SMALL = { top: 4, bottom: 4, left: 4, right: 4 } as const;
export const HIT_SLOP_TEXT = { top: 10, bottom: 10, left: 10, right: 10 } as const;
