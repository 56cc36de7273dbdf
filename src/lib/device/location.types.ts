export interface Position {
  lat: number;
  lon: number;
}

export interface DeviceLocation {
  /** Never shows a dialog. */
  isPermitted(): Promise<boolean>;
  askPermission(): Promise<boolean>;
  /** One fix, in WGS-84. */
  currentPosition(): Promise<Position>;
}
