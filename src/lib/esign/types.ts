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
  /** Only says that there is a PDF. The link is requested when somebody wants it. */
  pdfUrl: string;
}
