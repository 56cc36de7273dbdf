/** The member's application for a trial class at one store. Without one, `exists` is false and the rest empty. */
export interface TrialApplication {
  exists: boolean;
  status: number;
  statusText: string;
  trialName: string;
  trialPhone: string;
  preferredTime: string;
  levelText: string;
  remark: string;
  /** "YYYY-MM-DD HH:MM", as the store's clock showed it. */
  createdAt: string;
  /** The order of the trial class, once there is one. */
  platformOrderId: number;
}

export interface TrialRequest {
  stadiumId: number;
  trialName: string;
  trialPhone: string;
  smsCode: string;
  preferredTime?: string;
  levelText?: string;
  remark?: string;
  courseId?: number;
  scheduleId?: number;
}
