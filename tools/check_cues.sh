#!/usr/bin/env bash
# Lists cues that have a sound but are never played by the code.
cd "$(dirname "$0")/.." || exit 1
# These cues are played only by other games of the framework.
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
