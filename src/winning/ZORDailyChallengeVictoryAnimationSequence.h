#pragma once

#include "winning/ZORWinningStep.h"

namespace ZOR {

// What a daily challenge earned flies to its place.
class ZORDailyChallengeVictoryAnimationSequence : public ZORWinningStep, public virtual ZAVITapToSkip {};
class ZORCrownVictoryAnimationSequence : public ZORDailyChallengeVictoryAnimationSequence {};
class ZORTrophyVictoryAnimationSequence : public ZORDailyChallengeVictoryAnimationSequence {};

}  // namespace ZOR
