import { storeDrawing } from '../phone/files'

/** The sign of the tenant in the header of its home page. */
export const homeLogo = storeDrawing(
  'homelogo',
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64" width="128" height="128" fill="none" stroke="#fff" stroke-width="4" stroke-linecap="round" stroke-linejoin="round"><path d="M6 46q13-7 26 0t26 0M6 56q13-7 26 0t26 0M14 36V12M50 36V12M4 36h56M14 14q18 26 36 0"/></svg>',
)

/** The colour of the header runs on behind the first components and ends in a wave. */
export const homeGround = storeDrawing(
  'homeground',
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 375 190" width="750" height="380"><path d="M0 0H375V128Q280 186 188 166T0 150Z" fill="#ce0000"/><path d="M0 96Q90 60 190 96T375 84V128Q280 186 188 166T0 150Z" fill="#fff" opacity=".09"/></svg>',
)
