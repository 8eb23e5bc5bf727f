import { computed } from 'mobx'
import { readTeaserTable } from '@/core/bets/teaser'
import { written } from './written'

export const teaserTable = computed(() => readTeaserTable(written.teaserTables))
