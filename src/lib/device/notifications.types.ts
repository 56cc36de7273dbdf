interface NotificationPermission {
  granted: boolean;
  canAskAgain: boolean;
}

export interface DeviceNotifications {
  /** Only a real phone can be pushed to. */
  isPhysicalDevice: boolean;
  deviceName: string;
  permission(): Promise<NotificationPermission>;
  askPermission(): Promise<NotificationPermission>;
  openSettings(): Promise<void>;
  pushToken(): Promise<string>;
  /** Reports the `data` of each tapped notification, the one that opened the app first. Answers how to stop. */
  onTap(listener: (data: unknown) => void): () => void;
  /** Removes from the tray the notifications whose `data` passes the test. */
  dismiss(picks: (data: unknown) => boolean): Promise<void>;
}
