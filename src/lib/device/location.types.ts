export interface Position {
  lat: number;
  lon: number;
}

export interface DeviceLocation {
  /** Never shows a dialog. */
  isPermitted(): Promise<boolean>;
  askPermission(): Promise<boolean>;
  /** One fix, in WGS-84. Only with `prompt` may it ask for the phone's location to be switched on. */
  currentPosition(prompt?: boolean): Promise<Position>;
}
