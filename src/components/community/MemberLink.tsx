import { router } from 'expo-router';
import type { ReactNode } from 'react';
import { Pressable, type StyleProp, type ViewStyle } from 'react-native';

interface MemberLinkProps {
  /** 0 for somebody without a page. */
  memberId: number;
  /** Where the children do not say whose page it is. */
  name?: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A face, or a face and what is said of it, that leads to the member's page. */
export function MemberLink({ memberId, name, style, children }: MemberLinkProps) {
  const hasPage = memberId > 0;
  return (
    <Pressable
      role={hasPage ? 'link' : undefined}
      aria-label={name && `${name}的主页`}
      disabled={!hasPage}
      onPress={() => router.push(`/member/${memberId}`)}
      style={style}
    >
      {children}
    </Pressable>
  );
}
