import { tourShard } from './harness/tourShard'

tourShard(1)
