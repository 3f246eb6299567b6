#!/usr/bin/env bash
# Names cues that have a sound and that no code plays: somebody has forgotten the moment.
cd "$(dirname "$0")/.." || exit 1
# Other games of the framework have the moments of these.
elsewhere="achievementScreenClaimAllButton achievementScreenClaimButton achievementScreenInfoButton
  achievementScreenSwitchTab achievementSlideIn achievementSlideOut arrowArrivesAtCheckpoint
  arrowArrivesAtFinalCheckpoint arrowMovesFromCheckpoint cardGameBrainIconsBeingDistributed congratulationsScreen
  weeklyEventImportantCardRevealed weeklyEventMileSignAppear"

played=$(grep -rhvE 'fields\("|^ *(ZORAudioHook|std::vector<ZORAudioHook>) ' src --include=*.cpp --include=*.h | grep -oE '\w+')
silent=$(grep -oE '\w+="' assets/audio/QuarrowAudioHooks.xml | tr -d '="' | grep -vxFf <(tr ' ' '\n' <<< "$played $elsewhere" | grep .))
[ -z "$silent" ] && exit 0
echo "No code plays these cues of assets/audio/QuarrowAudioHooks.xml:"
echo "$silent"
exit 1
