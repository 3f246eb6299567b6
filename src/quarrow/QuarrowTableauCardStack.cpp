#include "quarrow/QuarrowTableauCardStack.h"

#include "cards/ZORCard.h"
#include "cards/ZORCardStackBackground.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ZORUtil.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowPlayfield.h"
#include "tween/ZORVertexColorTweener.h"

namespace ZOR {

void QuarrowTableauCardStack::OnWake() {
  type = StackType::TABLEAU;
}

// --- Rules ---

bool QuarrowTableauCardStack::CanAdd(engine::Ref<ZORCard> card) const {
  return playfield->GetBoard().CanAdd(stackIndex(), QuarrowCard::Of(card->rank(), card->suit()));
}

bool QuarrowTableauCardStack::CanAdd(const Cards& cardGroup) const {
  return !cardGroup.empty() && CanAdd(cardGroup.front());
}

bool QuarrowTableauCardStack::CanRemove(engine::Ref<ZORCard>) const {
  return !IsLocked(QuarrowLoneAces::Movable);
}

bool QuarrowTableauCardStack::CanRemove(const Cards& cardGroup) const {
  return !cardGroup.empty() && CanRemove(cardGroup.front());
}

bool QuarrowTableauCardStack::IsLocked(QuarrowLoneAces loneAces) const {
  return playfield->GetBoard().IsLocked(stackIndex(), loneAces);
}

engine::Rect QuarrowTableauCardStack::GetHitRect() const {
  if (const auto card = GetTopCard()) return card->GetHitRect();
  return ZORUtil::CreateRectWithSizeAndCenter(playfield->GetCurrentCardRect().size(), transform()->position());
}

// --- Gap guides ---

engine::Ref<ZORCardStackBackground> QuarrowTableauCardStack::gapImage() {
  if (!_gapImage) {
    _gapImage = engine::SceneObject::Create("GapImage", transform())->AddComponent<ZORCardStackBackground>();
  }
  return _gapImage;
}

void QuarrowTableauCardStack::SetGapImage(std::shared_ptr<engine::Material> material, glm::vec2 size,
                                          const engine::Rect& uvRect) {
  gapImage()->SetBackground(std::move(material), size, uvRect);
}

ZORCardRank QuarrowTableauCardStack::GetDesiredRankForGapImage() const {
  const bool areShown = QuarrowGameManager::AsGM()->gameSettings().showGapGuides;
  return areShown ? playfield->GetBoard().GetDesiredRankForGapImage(stackIndex()) : ZORCardRank::None;
}

void QuarrowTableauCardStack::UpdateGapImage(bool animate) {
  const ZORCardRank rank = GetDesiredRankForGapImage();
  if (rank == ZORCardRank::None) {
    HideGapImage(animate);
  } else {
    ShowGapImage(rank, animate);
  }
}

void QuarrowTableauCardStack::HideGapImageIfUpdateRequired(bool animate) {
  const ZORCardRank shown = gapImageShowing ? gapImageRank : ZORCardRank::None;
  if (GetDesiredRankForGapImage() != shown) HideGapImage(animate);
}

void QuarrowTableauCardStack::ShowGapImage(ZORCardRank rank, bool animate) {
  if (gapImageShowing && gapImageRank == rank) return;
  CancelGapImageTweener();
  const auto texture = rank == ZORCardRank::Seven ? playfield->GetGapImageUnavailableTexture()
                                                  : playfield->GetGapImageArrowTexture(rank);
  if (!texture) return;

  const auto renderer = gapImage()->meshComponents().renderer;
  if (!gapImageShowing) renderer->sharedMaterial(playfield->GetMaterialForGapImage());
  renderer->sharedMaterial()->mainTexture(texture);
  renderer->enabled(true);
  if (animate) {
    FadeGapImage(engine::Color::Clear, GAP_IMAGE_COLOR, nullptr);
  } else {
    ZORUtil::SetVertexColor(*gapImage()->meshComponents().filter->sharedMesh(), GAP_IMAGE_COLOR);
  }
  gapImageRank = rank;
  gapImageShowing = true;
}

void QuarrowTableauCardStack::HideGapImage(bool animate) {
  if (!gapImageShowing) return;
  CancelGapImageTweener();
  if (animate) {
    FadeGapImage(GAP_IMAGE_COLOR, engine::Color::Clear, {this, &QuarrowTableauCardStack::CleanUpGapImage});
  } else {
    CleanUpGapImage();
  }
  gapImageShowing = false;
}

void QuarrowTableauCardStack::FadeGapImage(const engine::Color& from, const engine::Color& to,
                                           engine::Callback<> onComplete) {
  gapImageTweener = ZORVertexColorTweener::GetPooledTween(
      from, to, engine::Ref<engine::Mesh>(gapImage()->meshComponents().filter->sharedMesh()),
      {.duration = GAP_IMAGE_FADE_DURATION, .onComplete = std::move(onComplete)});
  gapImageTweener->Start();
}

void QuarrowTableauCardStack::CancelGapImageTweener() {
  if (const auto tween = std::exchange(gapImageTweener, nullptr)) tween->Remove(false, true);
}

void QuarrowTableauCardStack::CleanUpGapImage() {
  const auto renderer = gapImage()->meshComponents().renderer;
  playfield->ReturnMaterialForGapImage(renderer->sharedMaterial());
  renderer->sharedMaterial(nullptr);
  renderer->enabled(false);
}

}  // namespace ZOR
