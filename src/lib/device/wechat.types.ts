/** What the server issued for the payment of one order. */
export interface WechatPayParams {
  partnerId: string;
  prepayId: string;
  nonceStr: string;
  timeStamp: string;
  sign: string;
}

/** Each request settles when WeChat answers. A user's cancel rejects with "cancel" or "取消" in its message. */
export interface WechatSdk {
  /** Requests that follow at once are held until the registration is done. */
  registerApp(appId: string, universalLink: string): void;
  isWechatInstalled(): Promise<boolean>;
  pay(params: WechatPayParams): Promise<unknown>;
  /** `code` and `state` stand at the top of the answer or inside its `data`. */
  authorize(request: { scope: string; state: string }): Promise<unknown>;
  confirmTransfer(request: { mchId: string; package: string }): Promise<unknown>;
}

export const WXSceneSession = 0;
export const WXSceneTimeline = 1;
export const WXSceneFavorite = 2;

interface Card {
  webpageUrl: string;
  title: string;
  description?: string;
  thumbImageUrl?: string;
}

export interface WechatSharing {
  shareWebpage(card: Card & { scene: number }): Promise<unknown>;
  /** Older builds of the module lack it. */
  shareMiniProgram?(
    card: Card & { userName: string; path: string; miniProgramType: number },
  ): Promise<unknown>;
  shareImage(image: { imageUrl: string; scene: number }): Promise<unknown>;
  shareText(message: { text: string; scene: number }): Promise<unknown>;
}

export interface WechatLaunches {
  /** The launch data of the latest launch by WeChat, handed over once. */
  consumeLaunchExtInfo?(): Promise<string | null>;
  addListener?(event: 'LaunchFromWX', listener: () => void): { remove(): void };
}
