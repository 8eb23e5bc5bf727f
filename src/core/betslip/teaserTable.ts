import { computed } from 'mobx'
import { readTeaserTable } from '@/core/bets/teaser'
import { betslipInputs } from './betslipInputs'

export const teaserTable = computed(() => readTeaserTable(betslipInputs.teaserTables))
