import type { Component } from 'vue'
import { shallowReactive } from 'vue'

/** What a plug-in draws over the whole phone. It brings its own component, so the start loads none of them. */
export const overlays = shallowReactive(new Map<string, { component: Component, props: object }>())
