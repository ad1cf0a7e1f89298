/** A river city in the colour of the title bar, which it continues. */
export function Skyline() {
  // The box stays 104px high, so `slice` enlarges the drawing on anything wider than 375 and cuts
  // off what overflows. `YMax` holds on to the bottom edge, so the sky is lost and not the water:
  // at a width of 750 the scale is 2 and only the lower 52 units show. Below 375 both sides are
  // trimmed equally.
  return (
    <svg
      class="block h-[104px] w-full bg-theme"
      viewBox="0 0 375 104"
      preserveAspectRatio="xMidYMax slice"
      fill="#fff"
      aria-hidden="true"
    >
      <circle cx="292" cy="46" r="44" opacity=".07" />
      <circle cx="292" cy="46" r="27" opacity=".12" />
      <circle cx="292" cy="46" r="14" opacity=".55" />
      <path d="M0 62Q46 26 96 54T204 44T312 56T375 42V104H0Z" opacity=".1" />
      <path
        d="M28 80V56h12V44h14v36ZM60 80V36l9-8 9 8v44ZM84 80V52h18v28ZM108 80V40h6v-9h4v9h6v40ZM250 80V50h16v30ZM272 80V60h14v20ZM332 80V46h12v-8h10v42Z"
        opacity=".2"
      />
      <path
        d="M140 78V36h4v42ZM224 78V36h4v42ZM112 78Q136 70 142 38Q184 96 226 38Q232 70 256 78L254 78Q228 72 226 43Q184 102 142 43Q140 72 114 78ZM104 76h162v4H104Z"
        opacity=".5"
      />
      <path d="M0 79Q60 73 120 79T240 79T375 77V104H0Z" opacity=".16" />
      <path d="M0 89Q70 82 140 89T280 88T375 86V104H0Z" opacity=".16" />
      <path d="M52 22q6-6 10 0q4-6 10 0q-6-2-10 4q-4-6-10-4ZM84 13q4-4 7 0q3-4 7 0q-4-1-7 3q-3-4-7-3Z" opacity=".5" />
    </svg>
  )
}
