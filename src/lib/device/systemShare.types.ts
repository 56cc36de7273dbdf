/** Opens the system's share sheet. False when there is none; what the user does in it is not reported. */
export type SystemShare = (title: string, message: string) => Promise<boolean>;
