import type { DataResult } from '../client/records'
import type { Vek } from '../client/vek'

export interface Slide {
  /** Address of a picture or of a video. */
  img: string
  sort: number
}

export interface Guide {
  adpics: Slide[]
  /** How long each slide stands. */
  seconds: number
}

/** What the two editions show at the first start. */
export interface GuideKind {
  /** Hands over what there is to see; without it the guide shows its own pictures. */
  load?: (vek: Vek, ready: (guide: Guide) => void) => void
  /** Where the countdown begins, when it does not follow from the slides. */
  count?: number
  /** The back key does nothing here. */
  stay?: boolean
}

export const ownGuide: Guide = {
  adpics: [1, 2, 3, 4].map(sort => ({ img: `${import.meta.env.BASE_URL}images/guide${sort}.svg`, sort })),
  seconds: 0.5,
}

/** The tenant's pictures or videos; whatever becomes of the request, there is something to see. */
export const serverGuide: GuideKind = {
  load(vek, ready) {
    let guide = ownGuide
    const request = vek.ajax<DataResult<Partial<Guide>>>(
      'app/advertisingPage/queryByTenantId',
      { tenantId: '0' },
      answer => {
        const { adpics, seconds = ownGuide.seconds } = answer?.data ?? {}
        if (Array.isArray(adpics)) guide = { adpics, seconds: Number(seconds) }
      },
      {
        ended: () => {
          clearTimeout(patience)
          vek.unload()
          ready(guide)
        },
      },
    )
    // The first start must not hang on a server that stays silent.
    const patience = setTimeout(() => request?.abort(), 5000)
  },
}

export const fixedGuide: GuideKind = { count: 4, stay: true }
