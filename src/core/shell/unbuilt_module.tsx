import { defineComponent } from 'vue'
import { Page } from '../kit/page/page'

/** Stands for a module that is still to come. */
export default defineComponent(() => () => (
  <Page title="模块建设中..." fixed>
    <div class="m-auto grid justify-items-center gap-6 px-8 pb-24 text-theme">
      <svg class="w-[220px]" viewBox="0 0 220 150" fill="none" stroke="currentColor" aria-hidden="true">
        <ellipse cx="110" cy="136" rx="96" ry="9" fill="currentColor" stroke="none" opacity=".08" />
        <circle cx="158" cy="42" r="26" fill="currentColor" stroke="none" opacity=".08" />
        <path d="M22 50h20a9 9 0 0 0-17-5a7 7 0 0 0-3 5Z" fill="currentColor" stroke="none" opacity=".12" />
        <g stroke="none" fill="currentColor">
          <path d="M96 134V92h26v42Z" opacity=".35" />
          <path d="M126 134V74h26v60Z" opacity=".55" />
          <path d="M156 134v-28h26v28Z" opacity=".25" />
        </g>
        <path
          d="M133 84h4M141 84h4M133 95h4M141 95h4M133 106h4M141 106h4M133 117h4M141 117h4M103 102h4M111 102h4M103 113h4M111 113h4"
          stroke="#fff"
          stroke-width="3"
        />
        <g stroke-width="3" stroke-linecap="round" stroke-linejoin="round">
          <path d="M60 134V24M72 134V24M60 34l12 12-12 12 12 12-12 12 12 12-12 12 12 12" />
          <path d="M30 24h118M66 10v14M66 10 30 24M66 10l76 14M36 24v12h12V24M139 24v22" />
          <path d="M139 46v5a4 4 0 1 1-4 4" />
          <path d="M50 134h32" />
        </g>
      </svg>
      <p class="text-lg text-muted">模块建设中...</p>
    </div>
  </Page>
))
