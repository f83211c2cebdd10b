import { onScopeDispose, type Ref } from 'vue'

/**
 * Talks with the page in a frame, as long as that page is of the origin that it was opened with.
 * Texts arrive there as `message` events; what it posts to `parent` comes here.
 */
export function useWebFrame(
  frame: Readonly<Ref<HTMLIFrameElement | null>>,
  origin: () => string,
  received: (message: unknown) => void,
) {
  function hear({ source, origin: from, data }: MessageEvent) {
    if (source && source === frame.value?.contentWindow && from === origin()) received(data)
  }
  addEventListener('message', hear)
  onScopeDispose(() => removeEventListener('message', hear))

  return {
    send: (text: string) => frame.value?.contentWindow?.postMessage(text, origin()),
  }
}
