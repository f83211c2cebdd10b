/*
 * Shows a list drawn with Vue alone, as the bare counterpart to a page of the app. The address
 * names the call and its criteria; load fetches one page of 20 after another and appends it, first
 * at setup and then whenever scrolling comes within 600 px of the end.
 */
import { createApp, defineComponent, h, shallowRef } from 'vue'
import { sign } from '@/api/sign'
import './feed.css'

// The benchmark counts from this mark until the rows stand, so it must come before the app is
// mounted.
performance.mark('script')
/** The address names the server's call, and what it takes. */
const { call, ...criteria } = Object.fromEntries(new URLSearchParams(location.search))

const Feed = defineComponent(() => {
  // Shallow: only a new array redraws the list, so load replaces it instead of pushing.
  const rows = shallowRef<any[]>([])
  let page = 0
  // Keeps scroll events during a request from asking for further pages.
  let asking = false
  async function load() {
    if (asking) return
    asking = true
    const query: Record<string, any> = { page: ++page, size: 20, ...criteria }
    Object.assign(query, sign(query))
    const { data } = await (await fetch(`/api/${call}?${new URLSearchParams(query)}`)).json()
    rows.value = [
      ...rows.value,
      ...(data?.dataList ?? data?.contentList ?? data?.commentList ?? []),
    ]
    asking = false
  }
  void load()
  const scrolled = ({ target }: Event) => {
    const el = target as HTMLElement
    if (el.scrollHeight - el.scrollTop - el.clientHeight < 600) void load()
  }
  const author = (row: any) => row.authorInfo ?? row.author
  const pictures = (row: any): string[] =>
    row.expandCircleArticle?.imageUrls ?? row.imageUrls ?? row.previewImageUrls ?? []
  return () =>
    h(
      'main',
      { onScrollPassive: scrolled },
      rows.value.map((row, index) =>
        h('article', { key: index, class: 'row' }, [
          h('header', [
            h('img', { src: author(row)?.avatarUrl, loading: 'lazy' }),
            author(row)?.name,
          ]),
          h('p', row.title ?? row.content),
          h(
            'figure',
            pictures(row)
              .slice(0, 3)
              .map((src) => h('img', { src, loading: 'lazy' })),
          ),
          h('footer', [row.browseCount, row.commentCount, row.likeCount].join(' ')),
        ]),
      ),
    )
})

createApp(Feed).mount('#app')
