const env = import.meta.env

/** What is not given lies at the server. */
const server = slashed(env.VITE_SERVER_ADDRESS) ?? `${location.origin}/`

/** Settings of the build; each can be given as an environment variable when the app is built. */
export const settings = {
  /** The server's base address, ending in "/"; the API root is this followed by "r/". */
  serverAddress: server,
  /** The public root of the object storage; a stored file lies at this followed by its id. */
  storageRoot: slashed(env.VITE_STORAGE_ROOT) ?? `${server}files/`,
  /** Where the object storage takes videos that are uploaded to it directly, as no screen does yet. */
  storageUpload: env.VITE_STORAGE_UPLOAD ?? `${server}files/`,
  /** The root of the server-hosted form and flow pages. */
  formPath: slashed(env.VITE_FORM_PATH) ?? `${server}forms/`,
  /** The root of the back office's server, which the page for daily papers talks to. */
  officeRoot: slashed(env.VITE_OFFICE_ROOT) ?? `${server}r/`,
  /** The root of the outside points-mall shop. */
  shoppingUrl: env.VITE_SHOPPING_URL ?? `${server}shop/`,
  /** The entry page of the outside counselling service. */
  counsellingUrl: slashed(env.VITE_COUNSELLING_URL) ?? `${server}counselling/`,
  /** The outside web site for study. */
  studySite: env.VITE_STUDY_SITE ?? `${server}modulepc/study.html`,
  /** The pledge that partner companies read, as its code leads to it. */
  pledgePage: env.VITE_PLEDGE_PAGE ?? `${server}module/highLaw/secrecyLetter_content.html`,
  /** Where the map service gives its pictures: an address with {x}, {y}, {z} and the access key; without it maps are bare. */
  mapTiles:
    env.VITE_MAP_TILES ?? (env.VITE_SERVER_ADDRESS ? '' : `${location.origin}/r/demo/mapTile?x={x}&y={y}&z={z}`),
  /** Where the map service looks for an address, {text}; it answers the first place that fits. */
  placeSearch:
    env.VITE_PLACE_SEARCH ?? (env.VITE_SERVER_ADDRESS ? '' : `${location.origin}/r/demo/placeSearch?text={text}`),
  /** Where maps begin that have nothing to show yet: longitude and latitude. */
  mapCentre: (env.VITE_MAP_CENTRE ?? '114.305,30.593').split(',').map(Number),
  /** The page of the iOS app store where users rate the app. */
  reviewPage: env.VITE_REVIEW_PAGE ?? 'itms-apps://',
  /** The app's package id, by which Android's store apps know it. */
  packageId: env.VITE_PACKAGE_ID ?? '',
  /** Where the phone listens for push messages; a browser needs it, and only the demo server has it by itself. */
  pushAddress: env.VITE_PUSH_ADDRESS ?? (env.VITE_SERVER_ADDRESS ? '' : `${location.origin}/r/demo/phoneLine`),
  /** The public key of whoever signs screen packages (P-256, the base64 lines of its PEM file); without one none is installed. */
  packageKey: env.VITE_PACKAGE_KEY ?? '',
  /** The edition folder that holds the launch screen. */
  launchFolder: env.VITE_LAUNCH_FOLDER === 'gaiban' ? 'gaiban' : 'dy',
  /** New users who register themselves belong to this tenant. */
  registrationTenant: env.VITE_REGISTRATION_TENANT ?? '1001',
  /** The category whose appraisals the old list of them shows; the demo server's own at first. */
  appraisalCategory: env.VITE_APPRAISAL_CATEGORY ?? '7047',
  /** The phone number of the one account whose revised frame has no home tab. */
  studyOnlyPhone: env.VITE_STUDY_ONLY_PHONE ?? '',
  /** The picture that stands in a video's place until it plays. */
  videoPoster: env.VITE_VIDEO_POSTER ?? `${import.meta.env.BASE_URL}images/video.svg`,
  /** The app talks to the demo server, where codes can also be typed in. */
  demo: !env.VITE_SERVER_ADDRESS,
  /** Prints requests and answers to the console, secrets masked. */
  debug: env.VITE_DEBUG === 'true',
}

function slashed(address: string | undefined): string | undefined {
  return address ? address.replace(/\/*$/, '/') : undefined
}
