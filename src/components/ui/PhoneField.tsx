import { TextField, type TextFieldProps } from './TextField';

export function PhoneField(field: TextFieldProps) {
  return (
    <TextField
      accessibilityLabel={field.label ?? '手机号'}
      placeholder="请输入手机号"
      inputMode="numeric"
      autoComplete="tel-national"
      maxLength={11}
      {...field}
    />
  );
}
