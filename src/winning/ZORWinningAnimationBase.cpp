#include "winning/ZORWinningAnimationBase.h"

#include <algorithm>
#include <glm/common.hpp>
#include <tuple>

#include "app/ZORGameManagerBase.h"
#include "cards/ZORDeck.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "gamelogic/ZORGameLogic.h"
#include "tween/ZORVertexColorTweener.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

constexpr float HIGHEST_Z = 50.0f;
constexpr float Z_STEP = 0.1f;
constexpr float TAP_TO_SKIP_DELAY = 0.25f;
constexpr float EXIT_DISTANCE = 0.53f;  // as a fraction of the screen's and the card's size, added together
constexpr float PHONE_WIDTH = 1080.0f;
constexpr float TABLE_FADE_SECONDS = 0.25f;
constexpr float SIDE_ENTRANCE_HEIGHT = 0.2f;  // as a fraction of the screen's height

// Makes one mesh of all visible cards, as they lie on the table.
std::shared_ptr<engine::Mesh> MakePictureOf(ZORWinningAnimationBase::Cards cards) {
  std::erase_if(cards, [](const engine::Ref<ZORCard>& card) { return !card->GetVisibility(); });
  std::sort(cards.begin(), cards.end(),
            [](const auto& a, const auto& b) { return a->transform()->position().z > b->transform()->position().z; });
  const auto picture = engine::Mesh::Create("Fading table");
  for (const engine::Ref<ZORCard>& card : cards) {
    const engine::Mesh& mesh = *card->cardComponents().filter->sharedMesh();
    const auto first = static_cast<uint32_t>(picture->vertices().size());
    for (const uint32_t corner : mesh.triangles()) picture->triangles().push_back(first + corner);
    for (const glm::vec3& vertex : mesh.vertices()) {
      picture->vertices().push_back(card->transform()->TransformPoint(vertex));
    }
    picture->uv().insert(picture->uv().end(), mesh.uv().begin(), mesh.uv().end());
  }
  picture->RecalculateBounds();
  return picture;
}

}  // namespace

ZORWinningAnimationBase::ZORWinningAnimationBase(engine::Ref<ZORDeck> argDeck, const Rects& rects) {
  SetUp(argDeck, rects);
}

void ZORWinningAnimationBase::Initialize(const Foundations&, engine::Ref<ZORDeck> argDeck, const Rects& rects) {
  SetUp(argDeck, rects);
}

void ZORWinningAnimationBase::SetUp(engine::Ref<ZORDeck> newDeck, const Rects& rects) {
  deck = newDeck;
  cards = deck->myCards();
  playfieldRect = rects.playfield;
  screenRect = rects.screen;
  cardRect = rects.card;
  isPortrait = screenRect.width < screenRect.height;
}

// --- Beginning and end ---

void ZORWinningAnimationBase::StartSequence(engine::Callback<> argOnComplete) {
  ZORGameManagerBase::instance()->AddFrameRateLimiterBlocker(
      {this, &ZORWinningAnimationBase::WinningAnimationFrameRateBlocker});
  ZORWinningStep::StartSequence(std::move(argOnComplete));
  if (!isDisplayingPreview()) LetTableFade();
  SetAllCardsVisibility(true, false);
  ResetAllCardsRotation();
  if (isPortrait) BringWaitingCardsToSides();
  // Removes the shade of locked cards.
  for (const engine::Ref<ZORCard>& card : cards) card->SetVertexColor(engine::Color::White);
  const auto ui = ZAVUIManager::instance();
  if (HasTimeLimit()) {
    After(_timeLimit - GetCancelDuration(), [this] { CancelSequence(true, false); });
  }
  if (ui->IsTapToSkipWinAnimEnabled()) ui->SetTapToSkipVisibility(true, true, TAP_TO_SKIP_DELAY);
}

// Cards that the deal doesn't use wait below the screen. From there they would fly through the button that skips the
// animation, so they come from the sides instead.
void ZORWinningAnimationBase::BringWaitingCardsToSides() {
  const float height = screenRect.y + SIDE_ENTRANCE_HEIGHT * screenRect.height;
  float side = (screenRect.width + cardRect.width) / 2.0f;
  for (const engine::Ref<ZORCard>& card : cards) {
    const glm::vec3 place = card->transform()->position();
    if (place.y > screenRect.y) continue;
    side = -side;
    card->transform()->position({screenRect.center().x + side, height, place.z});
  }
}

// Lets a picture of the table fade out. Many winning animations begin with the cards in other places, so the cards
// would disappear from the table at once otherwise.
void ZORWinningAnimationBase::LetTableFade() {
  const std::shared_ptr<engine::Mesh> picture = MakePictureOf(cards);
  if (picture->vertices().empty()) return;
  fadingTable = engine::SceneObject::Create(picture->name());
  fadingTable->layer(deck->object()->layer());
  const ZORMeshComponents components = ZORMeshComponents::AddTo(*fadingTable);
  components.filter->sharedMesh(picture);
  components.renderer->sharedMaterials(cards.front()->cardComponents().renderer->sharedMaterials());
  Play(ZORVertexColorTweener::GetPooledTween(
      engine::Color::White, {1.0f, 1.0f, 1.0f, 0.0f}, picture,
      {.duration = TABLE_FADE_SECONDS, .onComplete = WhileItLasts([this] { fadingTable->Destroy(); })}));
}

void ZORWinningAnimationBase::StartAnimationTimer(float duration) {
  After(duration, [this] { Cleanup(true); });
}

// The callback runs before the cards are hidden. If the callback deals the next deal, the cards stay visible.
void ZORWinningAnimationBase::Cleanup(bool performCallback) {
  _isRunning = false;
  if (fadingTable) fadingTable->Destroy();
  PutCardsRight();
  ZORWinningStep::CancelSequence(performCallback, true);
  SetAllCardsVisibility(false, false);
  ZORGameManagerBase::instance()->RemoveFrameRateLimiterBlocker(
      {this, &ZORWinningAnimationBase::WinningAnimationFrameRateBlocker});
}

void ZORWinningAnimationBase::PutCardsRight() {
  for (const engine::Ref<ZORCard>& card : cards) {
    card->ResetRotation();
    card->ResetScaleToNormal();
    card->SetVertexColor(engine::Color::White);
    card->object()->layer(deck->object()->layer());
  }
}

void ZORWinningAnimationBase::SkipSequence() {
  SetAllCardsVisibility(false, false);
}

// --- All cards ---

// During a deal, only the preview of an animation may show or hide the cards.
void ZORWinningAnimationBase::SetAllCardsVisibility(bool argVisibility, bool argShadowVisibility) {
  if (ZORGameLogic::instance()->IsGameInProgress() && !isDisplayingPreview()) return;
  for (const engine::Ref<ZORCard>& card : cards) {
    card->SetVisibility(argVisibility, false);
    card->SetShadowVisibility(argShadowVisibility);
  }
}

void ZORWinningAnimationBase::ResetAllCardsRotation() {
  for (const engine::Ref<ZORCard>& card : cards) {
    card->SetNormalRotationZ(0.0f);
    card->ResetRotation();
  }
}

void ZORWinningAnimationBase::ResetAllCardsScaleToNormal() {
  for (const engine::Ref<ZORCard>& card : cards) card->ResetScaleToNormal();
}

void ZORWinningAnimationBase::FlipAllCardsToFront() {
  for (const engine::Ref<ZORCard>& card : cards) card->FlipToSideRotationOnly(ZORCard::Side::Front);
}

void ZORWinningAnimationBase::ReorderZValues(bool ascending) {
  float z = HIGHEST_Z;
  const auto lay = [&z](const engine::Ref<ZORCard>& card) {
    const glm::vec3 place = card->transform()->localPosition();
    card->transform()->localPosition({place.x, place.y, z});
    z -= Z_STEP;
  };
  if (ascending) {
    std::for_each(cards.begin(), cards.end(), lay);
  } else {
    std::for_each(cards.rbegin(), cards.rend(), lay);
  }
}

void ZORWinningAnimationBase::SortCardsByRank() {
  std::sort(cards.begin(), cards.end(), [this](const auto& a, const auto& b) {
    const auto left = std::tuple(a->rank(), b->suit()), right = std::tuple(b->rank(), a->suit());
    return sortCardsAceToKing ? left < right : right < left;
  });
}

void ZORWinningAnimationBase::SortCardsBySuit() {
  std::sort(cards.begin(), cards.end(), [](const auto& a, const auto& b) {
    return std::tuple(b->suit(), a->rank()) < std::tuple(a->suit(), b->rank());
  });
}

// The position lies outside the screen, even when the playfield is only a part of the screen.
glm::vec2 ZORWinningAnimationBase::GetExitPosition() const {
  const glm::vec2 size = glm::max(playfieldRect.size(), screenRect.size()) + cardRect.size();
  return glm::vec2(-size.x, size.y) * EXIT_DISTANCE;
}

float ZORWinningAnimationBase::PhonePixels(float length) const {
  return length * std::max(std::min(screenRect.width, screenRect.height) / PHONE_WIDTH, 1.0f);
}

}  // namespace ZOR
