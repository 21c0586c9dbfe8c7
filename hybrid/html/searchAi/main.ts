/*
 * Mounts the chat page as its own Vue app in `#app`.
 */
import { createApp } from 'vue'
import '@/look.css'
import ChatPage from './ChatPage.vue'

createApp(ChatPage).mount('#app')
