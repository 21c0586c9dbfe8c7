import { defineAsyncComponent } from 'vue'

/** The search pages keep a place for the offer, which no campaign opens at present. It loads, with all of paying, when one does. */
export const uniSixCard = defineAsyncComponent(() => import('./uniSixCard.vue'))
