import type { Component } from 'vue'
import { shallowReactive } from 'vue'

/** Components that plug-ins draw over the whole phone. Each plug-in loads its own, so that none delays the app's start. */
export const overlays = shallowReactive(new Map<string, { component: Component, props: object }>())
