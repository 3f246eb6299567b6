#include "cards/playfield/ZORPlayfield.h"

#include "app/ZORGameManagerBase.h"
#include "cards/ZORCard.h"
#include "cards/ZORDealBase.h"
#include "cards/ZORDeck.h"
#include "cards/atlas/ZORCardLoader.h"
#include "cards/playfield/ZORBackground.h"
#include "cards/playfield/ZORBackgroundDefinition.h"
#include "cards/playfield/ZORPlayfieldPositioner.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "events/travel/ZORTravelSouvenirEventsManager.h"
#include "foundation/RectTransformExtensions.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "tween/ZORGenericTweener.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

ZORPlayfield::ZORPlayfield() = default;
ZORPlayfield::~ZORPlayfield() = default;

void ZORPlayfield::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("gameCamera", _gameCamera);
  fields.Needs("background", _background);
  fields.Needs("deck", _deck);
  fields("gameplayFolder", _gameplayFolder);
  fields("tableausFolder", _tableausFolder);
}

void ZORPlayfield::DoUpdate(ZORTimeVals timeVals) {
  _deck->DoUpdate(timeVals);
}

// --- Stacks and cards ---

void ZORPlayfield::allStacks(std::vector<engine::Ref<ZORCardStack>> stacks) {
  _allStacks = std::move(stacks);
}

engine::Ref<ZORCardStack> ZORPlayfield::GetCardStackAtIndex(int32_t argStackIndex) const {
  const bool isThere = argStackIndex >= 0 && argStackIndex < static_cast<int32_t>(_allStacks.size());
  return isThere ? _allStacks[argStackIndex] : nullptr;
}

engine::Ref<ZORCard> ZORPlayfield::GetTopCardOnStack(int32_t argStackIndex) const {
  const auto stack = GetCardStackAtIndex(argStackIndex);
  return stack ? stack->GetTopCard() : nullptr;
}

void ZORPlayfield::InitializeDeck(engine::Ref<ZORCardLoader> argLoader, std::span<const ZORCardSuit> suits,
                                  std::span<const ZORCardRank> ranks) {
  _deck->Init(argLoader);
  _deck->RebuildDeck(suits, ranks);
}

void ZORPlayfield::RebuildDeckVisuals(const ZORCardFaceDefinition& argFace, const ZORCardBackDefinition& argBack,
                                      const ZORCardShadowDefinition& argShadow) {
  _deck->ChangeCardFace(argFace, GetCardWidthHeightRatio(), 1.0f);
  _deck->ChangeCardBack(argBack, GetCardWidthHeightRatio(), 1.0f);
  _deck->ChangeCardShadow(argShadow, ZORPlayfieldPositioner::CARD_SHADOW_WIDTH_HEIGHT_RATIO,
                          ZORPlayfieldPositioner::CARD_SHADOW_HEIGHT_PHONE);
}

void ZORPlayfield::SetCardVisibility(bool argShowCards) {
  _deck->SetCardsVisiblity(argShowCards);
}

void ZORPlayfield::PrepareCardsForDeal() {
  const glm::vec3 start = positioner()->GetDealStartingPosition();
  for (const engine::Ref<ZORCard>& card : _deck->myCards()) {
    card->CancelAllAnimations();
    card->SetVisibility(true);
    card->transform()->localPosition(start);
    card->FlipToSide(ZORCard::Side::Back);
  }
}

void ZORPlayfield::ClearAllStacks() {
  if (_allStacks.empty()) return;
  for (const engine::Ref<ZORCardStack>& stack : _allStacks) stack->RemoveAllCards();
  _deck->SetCardsVisiblity(false);
  if (const auto souvenirs = Available<ZORTravelSouvenirEventsManager>()) souvenirs->RemoveAllTokens();
}

void ZORPlayfield::DestroyAllStacks() {
  ClearAllStacks();
  for (const engine::Ref<ZORCardStack>& stack : _allStacks) stack->object()->Destroy();
  _allStacks.clear();
}

// --- The screen ---

ZORPlayfieldPositioner* ZORPlayfield::GetPositionerForOrientation(ZORLayoutOrientations) const {
  return positioner();
}

bool ZORPlayfield::UpdatePlayfield() {
  ZORPlayfieldPositioner* const placing = positioner();
  if (!placing) return false;
  UpdateCameraOrthographicSize();
  placing->cameraRect(ZORPlayfieldPositioner::CalcCameraRect(*_gameCamera));
  placing->InitializeLayout();
  placing->LayoutCardStacks();
  CancelBackgroundTransition();
  _background->SetBackgroundDimensions(placing->cameraRect().width, placing->cameraRect().height);
  if (const auto loader = _deck->GetCardLoader()) {
    loader->SetTargetPixelSize(GetCardSizePixelsForOrientation(ZORLayoutOrientations::Portrait),
                               GetCardSizePixelsForOrientation(ZORLayoutOrientations::Landscape));
  }
  return true;
}

void ZORPlayfield::UpdateCameraOrthographicSize() {
  SetCameraOrthographicSize(engine::Screen::size().y * 0.5f);
}

void ZORPlayfield::SetCameraOrthographicSize(float orthographicSize) {
  _gameCamera->orthographicSize(orthographicSize);
  ZORGameManagerBase::instance()->HandleSupportGameCameras();
}

engine::Rect ZORPlayfield::GetCameraRect() const {
  return positioner()->cameraRect();
}

engine::Rect ZORPlayfield::GetPlayfieldRect() const {
  return positioner()->GetPlayfieldRect();
}

engine::Rect ZORPlayfield::GetWinningRect() const {
  const bool isQuick = ZAVUIManager::instance()->ShouldUseQuickVictoryAnimation();
  return isQuick ? positioner()->ModifyPlayfieldRectForQuickWinningAnimation(GetPlayfieldRect()) : GetPlayfieldRect();
}

engine::Rect ZORPlayfield::GetCurrentCardRect() const {
  return positioner()->cardRect();
}

bool ZORPlayfield::IsPortrait() const {
  return positioner()->IsPortrait();
}

glm::vec2 ZORPlayfield::GetCardSizePixelsForOrientation(ZORLayoutOrientations argOrientation) const {
  const glm::vec2 screen = engine::Screen::size();
  const float longer = std::max(screen.x, screen.y), shorter = std::min(screen.x, screen.y);
  const bool isLandscape = argOrientation == ZORLayoutOrientations::Landscape;
  const engine::Rect camera{0.0f, 0.0f, isLandscape ? longer : shorter, isLandscape ? shorter : longer};
  return GetPositionerForOrientation(argOrientation)->CalculateCardRectAndScalerForPlayfield(camera).rect.size();
}

glm::vec2 ZORPlayfield::GetUIButtonPlayfieldPosition() const {
  return positioner() ? positioner()->GetFloatingButtonOffset() : glm::vec2(0.0f);
}

PivotPreset ZORPlayfield::GetUIButtonPlayfieldPivot() const {
  return positioner() ? positioner()->GetFloatingButtonPivot() : PivotPreset::TopRight;
}

float ZORPlayfield::GetWorldYToolbarTogglePosition() const {
  return positioner() ? positioner()->GetToolbarToggleWorldYPosition() : 0.0f;
}

// --- The background ---

void ZORPlayfield::ChangeBackground(engine::Ref<ZORBackgroundDefinition> newBackground) {
  CancelBackgroundTransition();
  const engine::Rect camera = ZORPlayfieldPositioner::CalcCameraRect(*_gameCamera);
  _background->ChangeBackground(newBackground, camera.width, camera.height);
}

void ZORPlayfield::TransitionBackground(const ZORBackgroundDefinition& oldBackground,
                                        engine::Ref<ZORBackgroundDefinition> newBackground, float argDuration) {
  CancelBackgroundTransition();
  // A copy in front of the background shows the old picture until it has faded out.
  const engine::Ref<ZORBackground> old = engine::Instantiate(_background, _background->transform()->parent());
  old->object()->name(old->name() + " (Old)");
  old->transform()->localPosition(old->transform()->localPosition() - glm::vec3(0.0f, 0.0f, 1.0f));
  // The background's own material is always opaque, so the copy gets another material that can fade.
  const auto renderer = old->GetComponent<engine::MeshRenderer>();
  const auto shown = renderer->material(), fading = engine::Material::Create();
  fading->mainTexture(shown->mainTexture());
  fading->mainTextureOffset(shown->mainTextureOffset());
  fading->mainTextureScale(shown->mainTextureScale());
  renderer->material(fading);
  ChangeBackground(newBackground);

  const engine::Color tint = oldBackground.backgroundTint;
  const ZORGenericTweener::PerformTweenFunction fade(
      old, [old, tint](float progress) { old->SetBackgroundColor(tint.WithAlpha(1.0f - progress)); });
  const engine::Callback<> end(old, [old] { old->object()->Destroy(); });
  fadeBackgroundTweener =
      engine::Make<ZORGenericTweener>(fade, ZORTweenTiming{.duration = argDuration, .onComplete = end});
  fadeBackgroundTweener->Start();
}

void ZORPlayfield::CancelBackgroundTransition() {
  if (fadeBackgroundTweener && fadeBackgroundTweener->tweenRunning()) fadeBackgroundTweener->Remove(true, true);
}

}  // namespace ZOR
