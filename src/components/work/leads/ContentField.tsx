import { TextField } from '@/components/ui';

interface ContentFieldProps {
  value: string;
  onChange: (content: string) => void;
}

/** What the customer asked and said. */
export function ContentField({ value, onChange }: ContentFieldProps) {
  return (
    <TextField
      multiline
      accessibilityLabel="咨询内容"
      placeholder="请填写咨询内容、客户信息等信息"
      maxLength={500}
      value={value}
      onChangeText={onChange}
    />
  );
}
