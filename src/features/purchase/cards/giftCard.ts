import { defineAsyncComponent } from 'vue'

/** No campaign shows this offer at present. It is loaded only when it is shown, because it needs all the code for payments. */
export const uniSixCard = defineAsyncComponent(() => import('./uniSixCard.vue'))
