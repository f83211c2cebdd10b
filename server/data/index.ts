// Every table of the world. A new one is added here and is then found as world.<name>.
export { articles } from './articles'
export { circles } from './circles'
export { favors, heeds, likes } from './marks'
export { riders } from './riders'
