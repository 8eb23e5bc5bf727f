// Builds this folder's app with the bench's shared Metro settings.
module.exports = require('../metro')(__dirname)
