// Every table of the world. A new one is added here and is then found as world.<name>.
export { articles } from './articles'
export { circles, joined } from './circles'
export { garage } from './garage'
export { favors, heeds, likes } from './marks'
export { brands, models } from './models'
export { interactions, notices } from './notices'
export { riders } from './riders'
