import type { StyleProp, ViewStyle } from 'react-native';

import { SearchField } from '../frame/SearchField';

interface OptionSearchProps {
  value: string;
  onChangeText: (text: string) => void;
  placeholder?: string;
  style?: StyleProp<ViewStyle>;
}

export function OptionSearch({ placeholder = '输入名称搜索', ...field }: OptionSearchProps) {
  return (
    <SearchField
      soft
      autoCorrect={false}
      autoCapitalize="none"
      returnKeyType="done"
      placeholder={placeholder}
      {...field}
    />
  );
}
