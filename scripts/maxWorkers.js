const { totalmem } = require('node:os')

/** In a container, only a part of the computer's memory may be available. */
const memory = Math.min(totalmem(), process.constrainedMemory() || Number.POSITIVE_INFINITY)

/** How many workers of a build or a test run fit in the memory. Some need two gigabytes. */
exports.MAX_WORKERS = Math.ceil(memory / 2 ** 31)
