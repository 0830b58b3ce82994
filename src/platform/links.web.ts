// biome-ignore lint/performance/noBarrelFile: one waiting call brings the links along with all other news of the device
export { readFirstLink, watchLinks } from './devicePort.web'
