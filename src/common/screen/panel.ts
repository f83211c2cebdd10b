import { inject, ref, type InjectionKey, type Ref } from 'vue'

/** Whether the panel or pop-up around is the one in front. */
export const panelKey: InjectionKey<Readonly<Ref<boolean>>> = Symbol('panel')

/** False while another panel of the pager is shown, or the pop-up is closed; players and lists heed it. */
export const usePanelActive = () => inject(panelKey, undefined) ?? ref(true)
