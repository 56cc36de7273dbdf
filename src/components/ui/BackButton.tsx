import { IconButton, type IconButtonProps } from './IconButton';

type BackButtonProps = Pick<IconButtonProps, 'onPress' | 'size' | 'color' | 'hitSlop' | 'style'>;

export const BackButton = ({ size = 26, ...button }: BackButtonProps) => (
  <IconButton {...button} icon="chevron-back" label="返回" size={size} />
);
