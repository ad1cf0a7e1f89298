/** Pictures that speak for themselves, on a ground of 120 × 96. */
const pictures = {
  // Shapes are painted in the order they are written, later ones over earlier ones, so the ground
  // has to come first here and in the other pictures.
  training: () => (
    <>
      <rect width="120" height="96" fill="#fbe3dc" />
      <rect x="22" y="14" width="62" height="42" rx="4" fill="#fff" stroke="#c9563c" stroke-width="3" />
      <path d="M32 45V36M43 45V29M54 45V33M65 45V23" stroke="#e79a7f" stroke-width="5" stroke-linecap="round" />
      <circle cx="96" cy="34" r="8" fill="#7b3225" />
      <path d="M84 78V58q0-13 12-13t12 13v20ZM87 55 74 44" fill="#c9563c" stroke="#c9563c" stroke-width="5" />
      <path d="M14 96V86q0-9 10-9t10 9v10ZM46 96V86q0-9 10-9t10 9v10Z" fill="#7b3225" />
      <circle cx="24" cy="69" r="7" fill="#7b3225" />
      <circle cx="56" cy="69" r="7" fill="#7b3225" />
    </>
  ),
  // The blue bubble comes before the white one, which covers its upper left corner where they
  // overlap, from 39 to 81 across and 36 to 51 down.
  forum: () => (
    <>
      <rect width="120" height="96" fill="#dcebf7" />
      <path
        d="M46 36h52a7 7 0 0 1 7 7v25a7 7 0 0 1-7 7h-4v12L80 75H46a7 7 0 0 1-7-7V43a7 7 0 0 1 7-7Z"
        fill="#3d7fb3"
      />
      <path d="M22 12h52a7 7 0 0 1 7 7v25a7 7 0 0 1-7 7H40L26 63V51h-4a7 7 0 0 1-7-7V19a7 7 0 0 1 7-7Z" fill="#fff" />
      <path d="M27 25h42M27 37h27M62 62h32" stroke="#9fc4e0" stroke-width="5" stroke-linecap="round" />
    </>
  ),
  // The two pages mirror each other about x = 60, reaching 16 and 104. The lines on them need
  // fill="none", since SVG fills even open paths with black by default.
  garden: () => (
    <>
      <rect width="120" height="96" fill="#e2f0dc" />
      <path d="M60 66V32" stroke="#4c8a4a" stroke-width="5" stroke-linecap="round" />
      <path d="M60 44Q38 46 34 24q22-2 26 20ZM60 36q2-22 26-24 0 24-26 24Z" fill="#6cae5f" />
      <path d="M60 68Q42 56 16 60v26q26-4 44 6Z" fill="#fff" />
      <path d="M60 68q18-12 44-8v26q-26-4-44 6Z" fill="#f2f6ea" />
      <path
        d="M60 68v24M25 68q14-1 26 5M25 76q14-1 26 5M95 68q-14-1-26 5M95 76q-14-1-26 5"
        fill="none"
        stroke="#a9c79b"
        stroke-width="2.5"
        stroke-linecap="round"
      />
    </>
  ),
}

/**
 * Returns a function that draws, not a drawing, so a menu can hold it as plain data. The picture
 * scales with its width: 240 wide makes it 192 high.
 */
export const hubPicture = (name: keyof typeof pictures) => () => (
  <svg class="block w-full" viewBox="0 0 120 96" aria-hidden="true">
    {pictures[name]()}
  </svg>
)
