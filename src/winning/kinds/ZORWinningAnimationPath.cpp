#include "winning/kinds/ZORWinningAnimationPath.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <limits>
#include <numbers>

#include "cards/ZORCard.h"
#include "engine/scene/Transform.h"

namespace ZOR {
namespace {

constexpr float CARD_DELAY = 0.05f;     // between the start of one card and that of the next
constexpr float SAFETY_SECONDS = 9.0f;  // after this time the animation ends for certain
constexpr float EXIT_SECONDS = 0.35f;
constexpr float PI = std::numbers::pi_v<float>;

}  // namespace

void ZORWinningAnimationPath::StartSequence(engine::Callback<> argOnComplete) {
  if (isRunning()) return;
  ZORWinningAnimationBase::StartSequence(std::move(argOnComplete));
  if (path.empty()) return Cleanup(true);
  isRunning(true);
  StartAnimationTimer(SAFETY_SECONDS);
  animCount = 0;
  time = 0.0f;
  SortCardsByRank();
  ReorderZValues(false);
  moves.assign(cards.size(), {});
  for (size_t i = 0; i < cards.size(); ++i) {
    AnimateCard(i, static_cast<int32_t>(i), -CARD_DELAY * static_cast<float>(i));
    moves[i].duration = ANIMPATH_DEFAULT_CARD_ANIMATION_DURATION;
  }
}

void ZORWinningAnimationPath::AnimateCard(size_t cardNum, int32_t destIndex, float elapsed) {
  ++animCount;
  const auto numPoints = static_cast<int32_t>(path.size());
  const int32_t destination = (destIndex + numPoints) % numPoints;
  const glm::vec2 from = cards[cardNum]->transform()->localPosition(), to = path[static_cast<size_t>(destination)];
  const float speed = ANIM_PATH_CARD_SPEED_FACTOR * std::min(playfieldRect.width, playfieldRect.height);
  moves[cardNum] = {from, to, std::max(glm::distance(from, to) / speed, ANIMPATH_MIN_DURATION), elapsed, destination};
}

void ZORWinningAnimationPath::DoUpdate(ZORTimeVals timeVals) {
  const float seconds = timeVals.deltaGameTime();
  time += seconds;
  const bool wasRunning = isRunning();
  for (size_t i = 0; i < moves.size() && isRunning() == wasRunning; ++i) MoveCard(i, seconds);
}

void ZORWinningAnimationPath::MoveCard(size_t cardNum, float seconds) {
  Move& move = moves[cardNum];
  ZORCard& card = *cards[cardNum];
  const bool begins = move.elapsed <= 0.0f;
  move.elapsed += seconds;
  if (move.elapsed < 0.0f) return;
  if (begins) card.FlipToSideRotationOnly(ZORCard::Side::Front);
  while (isRunning() && move.elapsed >= move.duration) {
    card.transform()->localPosition({move.to, card.transform()->localPosition().z});
    OnAnimationFinished(cardNum);
  }
  const glm::vec2 place = glm::mix(move.from, move.to, std::min(move.elapsed / move.duration, 1.0f));
  card.transform()->localPosition({place, card.transform()->localPosition().z});
}

void ZORWinningAnimationPath::OnAnimationFinished(size_t cardNum) {
  if (time >= ANIMPATH_TOTAL_DURATION || animCount >= ANIMPATH_MAX_ANIMATIONS) return CancelSequence(true, false);
  const Move& move = moves[cardNum];
  const int32_t skip = customPathSkip.empty() ? skipCount : customPathSkip[static_cast<size_t>(move.destination)];
  AnimateCard(cardNum, move.destination + skip, move.elapsed - move.duration);
}

void ZORWinningAnimationPath::CancelSequence(bool argPerformCallback, bool argImmediate) {
  if (isRunning()) {
    isRunning(false);
    const glm::vec2 exit = GetExitPosition();
    for (size_t i = 0; i < moves.size(); ++i) {
      moves[i] = {cards[i]->transform()->localPosition(), exit, ANIMPATH_CANCEL_DURATION, 0.0f, 0};
    }
    if (!argImmediate) {
      After(EXIT_SECONDS, [this, argPerformCallback] { CancelSequence(argPerformCallback, true); });
    }
  }
  if (!argImmediate) return;
  JumpToEnds();
  Cleanup(argPerformCallback);
}

void ZORWinningAnimationPath::JumpToEnds() {
  for (size_t i = 0; i < moves.size(); ++i) {
    const engine::Ref<engine::Transform> card = cards[i]->transform();
    card->localPosition({moves[i].to, card->localPosition().z});
  }
}

// --- Paths ---

void ZORWinningAnimationPath::GenerateCirclePath(int32_t sideCount, float startingAngle, float angleOffset,
                                                 bool flipY) {
  const float radius =
      (isPortrait ? playfieldRect.width - cardRect.width : playfieldRect.height - cardRect.height) / 2.0f;
  path.clear();
  glm::vec2 low(std::numeric_limits<float>::max()), high(std::numeric_limits<float>::lowest());
  for (int32_t i = 0; i < sideCount; ++i) {
    const float angle = startingAngle + angleOffset / static_cast<float>(sideCount) * static_cast<float>(i);
    const glm::vec2 point = radius * glm::vec2(std::cos(angle), flipY ? -std::sin(angle) : std::sin(angle));
    path.push_back(point);
    low = glm::min(low, point);
    high = glm::max(high, point);
  }
  const glm::vec2 offset = playfieldRect.center() - (low + high) / 2.0f;
  for (glm::vec2& point : path) point += offset;
}

ZORWinningAnimationPathShape::ZORWinningAnimationPathShape(int32_t argSideCount, int32_t argSkipCount,
                                                           engine::Ref<ZORDeck> argDeck, const Rects& rects)
    : ZORWinningAnimationPath(argDeck, rects), sideCount(argSideCount) {
  skipCount = argSkipCount;
}

void ZORWinningAnimationPathShape::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                              const Rects& rects) {
  ZORWinningAnimationPath::Initialize(foundations, argDeck, rects);
  GenerateCirclePath(sideCount, PI / 2.0f, 2.0f * PI, false);
}

// The path is a figure of eight that begins at the top.
void ZORWinningAnimationPathEight::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                              const Rects& rects) {
  ZORWinningAnimationPath::Initialize(foundations, argDeck, rects);
  GenerateCirclePath(8, PI / 2.0f, 2.0f * PI, false);
  customPathSkip = {1, 4, 1, 4, -1, -1, 1, 1};
}

// The path is a letter Z. It begins at the upper right, runs down to the end of the letter and then back to its start.
void ZORWinningAnimationPathZ::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                          const Rects& rects) {
  ZORWinningAnimationPath::Initialize(foundations, argDeck, rects);
  GenerateCirclePath(4, -PI / 4.0f, 2.0f * PI, true);
  path.push_back(path[2]);
  path.push_back(path[0]);
  customPathSkip = {2, 3, -1, -3, 1, -2};
}

void ZORWinningAnimationPathSquare::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                               const Rects& rects) {
  ZORWinningAnimationPath::Initialize(foundations, argDeck, rects);
  skipCount = 1;
  const glm::vec2 inset = cardRect.size() / 2.0f;
  const glm::vec2 low = playfieldRect.min() + inset, high = playfieldRect.max() - inset;
  path = {{low.x, high.y}, high, {high.x, low.y}, low};
}

}  // namespace ZOR
