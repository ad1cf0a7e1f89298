/** A sheet with ticked answers and a pencil, on the colour of the window. */
export const ExamBanner = () => (
  <svg class="block w-full bg-theme" viewBox="0 0 375 120" aria-hidden="true">
    <g fill="#fff">
      <circle cx="330" cy="20" r="70" opacity=".08" />
      <circle cx="40" cy="120" r="60" opacity=".08" />
      <rect x="140" y="18" width="84" height="112" rx="8" transform="rotate(-6 182 70)" opacity=".35" />
      <rect x="146" y="16" width="84" height="112" rx="8" />
    </g>
    <g fill="none" stroke="var(--theme)" stroke-width="4" stroke-linecap="round" stroke-linejoin="round">
      <path d="m158 38 5 5 9-10M158 64l5 5 9-10M158 90l5 5 9-10" />
      <path d="M182 40h34M182 66h34M182 92h22" opacity=".35" />
    </g>
    <g transform="rotate(38 250 70)">
      <path d="M243 22h14v70l-7 14-7-14z" fill="#f7c948" />
      <path d="M243 22h14v12h-14z" fill="#fff" />
      <path d="m247 100 3 6 3-6z" fill="#4a3512" />
    </g>
  </svg>
)
