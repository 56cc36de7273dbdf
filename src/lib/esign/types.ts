export interface EsignListItem {
  esignId: number;
  name: string;
  signed: boolean;
  statusText: string;
  createdAt: string;
}

export interface EsignDetail {
  esignId: number;
  /** HTML written by the venue. */
  content: string;
  /** Signed by hand; otherwise by consent. */
  needSign: boolean;
  signed: boolean;
  signUrl: string;
  signTime: string;
  sealUrl: string;
  /** Tells only that there is a PDF: its link is asked for when it is wanted. */
  pdfUrl: string;
}
