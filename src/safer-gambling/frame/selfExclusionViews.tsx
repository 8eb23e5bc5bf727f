/*
 * The two steps of a self-exclusion: choosing a period, then answering questions and saving. The
 * steps share their data through exclusionChoices, not through props: the first writes the period,
 * and the second reads it together with the ticked boxes. The parent model is used just to move to
 * the second step. Without a period, neither step lets the customer go on.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { Globals } from '@/base/Globals'
import { HtmlText } from '@/cms/widgets/text/HtmlText'
import { exclusionChoices } from '@/safer-gambling/exclusion/exclusionChoices'
import { ExclusionQuestions } from '@/safer-gambling/exclusion/exclusionParts'
import { selfExclusion } from '@/safer-gambling/exclusion/selfExclusion'
import { Paragraph, SaveChangesButton } from '@/safer-gambling/parts/sectionParts'
import { DEACTIVATE_ACCOUNT_TIME_PERIODS } from '@/safer-gambling/periods'
import { Button } from '@/ui/controls/Button'
import { Box, InnerPage, Option, ResultLine } from './innerParts'
import { Screens, type InnerPageProps } from './SaferGamblingPM'

const introduction = [
  'You will enter a voluntary self-exclusion agreement, preventing access to your online account for the time period specified.',
  'Once you have made the decision to self-exclude, this is irrevocable. Whilst every effort will be made on our side to ensure that you do not open accounts under this licence, we cannot be held responsible if you attempt to open accounts illicitly, for example using alternative identification details. Please remember self-exclusion is a voluntary choice which requires your full cooperation.',
].join('\n\n')

/**
 * Pressing the chosen period again clears it. The choice becomes undefined, and the button to the
 * next step is disabled until another period is picked.
 */
export const SaferGamblingSelfExclusionView = observer(function SelfExclusionView({ parentPm }: InnerPageProps) {
  // The setter is taken off the store and called on its own, so it has to stay bound to the store.
  // Reading the period here, during render, is what makes the observer draw again when it changes.
  const { deactivateAccountPeriod: chosen, setDeactivateAccountPeriod } = exclusionChoices
  return (
    <InnerPage>
      <Paragraph>{introduction}</Paragraph>
      <Box heading="Set self exclusion duration:">
        {DEACTIVATE_ACCOUNT_TIME_PERIODS().map(({ name, text }) => (
          <Option
            key={name}
            label={`${text} self exclusion`}
            isChosen={name === chosen}
            onPress={() => setDeactivateAccountPeriod(name === chosen ? undefined : name)}
          />
        ))}
      </Box>
      <Button
        label={Globals.translate('selfExclusion.nextButton')}
        disabled={!chosen}
        onPress={() => parentPm.setScreen(Screens.SELF_EXCLUSION_CONFIRMATION)}
      />
    </InnerPage>
  )
})

/**
 * The save handler checks the period again although the button is disabled without one. This also
 * narrows the type, so save receives a real period. The ticks are looked up at the press, so the
 * latest ones count.
 */
export const SelfExclusionConfirmationView = observer(function SelfExclusionConfirmationView() {
  const { deactivateAccountPeriod: period, ticked } = exclusionChoices
  // Runs on mounting and not on later renders. React treats what an effect returns as its cleanup,
  // so fetchQuestions must return nothing or a function, not a promise.
  useEffect(selfExclusion.fetchQuestions, [])
  // The translated HTML stands outside InnerPage and so does not get the page's padding.
  return (
    <>
      <HtmlText html={Globals.translate('self_exclusions_confirm_text')} />
      <InnerPage>
        <ExclusionQuestions />
        <ResultLine />
        <SaveChangesButton
          label="Next"
          disabled={!period}
          onPress={() => period && selfExclusion.save(period, ticked.has('deactivationTEL'))}
        />
      </InnerPage>
    </>
  )
})
