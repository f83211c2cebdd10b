/*
 * Loads a page's Vue file by its route, only when asked.
 */
import type { PageRoute } from '@/routes'

const files = import.meta.glob('./pages/**/*.vue')

export const loadFile = (route: PageRoute) => files[`./${route}.vue`]!()
