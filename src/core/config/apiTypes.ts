/** Words that the app and its back end share. */

export enum HttpMethod {
  GET = 'GET',
  POST = 'POST',
  PUT = 'PUT',
  DELETE = 'DELETE',
  PATCH = 'PATCH',
}

/** The languages as the server names them. */
export enum LOCALETYPEEnum {
  ZH = 'zh',
  ZH_TW = 'zh-TW',
  EN = 'en',
  JA = 'ja',
  KO = 'ko',
  VI = 'vi',
}

export enum ReportTypeEnum {
  PERSONALITY = 'PERSONALITY',
  LIFE = 'LIFE',
  LOVE = 'LOVE',
  CAREER = 'CAREER',
  WEALTH = 'WEALTH',
  YEAR2026 = 'YEAR2026',
  DEPTH = 'DEPTH',
}
