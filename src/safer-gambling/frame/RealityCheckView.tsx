import { Paragraph, SaveChangesButton } from '@/safer-gambling/parts/sectionParts'
import { presenter } from '@/ui/binding/presenter'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { Box, InnerPage, Option, ResultLine, WhenLoaded } from './innerParts'
import { RealityCheckPM } from './RealityCheckPM'

const intervals = [20, 40, 60]

const introduction = [
  'The Gaming Reality Check provides you with the option to set a reminder detailing the length of time you have been playing across Casino games.',
  'You can set the frequency you wish to receive the reminder from the options listed below.',
  'Once a frequency has been set your game play will be interrupted at the selected time period.',
].join('\n\n')

export const RealityCheckView = presenter(RealityCheckPM, function RealityCheckView({ pm }) {
  return (
    <WhenLoaded>
      <InnerPage>
        <Paragraph>{introduction}</Paragraph>
        <Box heading="Reality Check Period">
          <ThemedView style={styles.options}>
            {intervals.map((minutes) => (
              <Option
                key={minutes}
                label={`Every\n${minutes} Mins`}
                isChosen={minutes === pm.interval}
                onPress={() => pm.setInterval(minutes)}
              />
            ))}
          </ThemedView>
        </Box>
        <ResultLine />
        <SaveChangesButton disabled={!pm.interval} onPress={pm.onSubmit} />
      </InnerPage>
    </WhenLoaded>
  )
})

const styles = createStyle({ options: { flexDirection: 'row', gap: 8 } })
