#include "daily/multiplayer/ZORMultiplayerBarController.h"

#include "daily/multiplayer/ZORMultiplayerManager.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/render/Texture.h"
#include "tween/ZORAnchoredPositionTweener.h"
#include "tween/ZOREngineAnimationTweener.h"
#include "tween/ZORPositionTweener.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORPresentationParams.h"
#include "ui/framework/widgets/ZORNativeTextHandler.h"

namespace ZOR {

ENGINE_COMPONENT(ZORMultiplayerBarElements)
ENGINE_COMPONENT(ZORMultiplayerBarController)

namespace {

constexpr float TOGGLE_ANIMATION_DURATION = 0.25f;

struct NameSize {
  float fontSize;
  float maximumWidth;
};
constexpr NameSize PHONE_NAMES{75.0f, 400.0f};
constexpr NameSize TABLET_NAMES{40.0f, 450.0f};

bool ShowAllAnimations() {
  const auto multiplayer = ZORMultiplayerManager::instance();
  return !multiplayer || multiplayer->ShowAllAnimations();
}

}  // namespace

// --- One layout ---

void ZORMultiplayerBarElements::UpdateScores(const ZORMultiplayerScore& left, const ZORMultiplayerScore& right,
                                             bool animateFill) {
  const bool isAnimated = animateFill && object()->isActiveInTree();
  leftPlayerBar->UpdateScore(left.score, left.fill, left.color, isAnimated);
  rightPlayerBar->UpdateScore(right.score, right.fill, right.color, isAnimated);
  if (!ShowAllAnimations()) return;
  const auto heightOf = [this](int32_t own, int32_t other) {
    return own == other ? 0 : own > other ? winningPlayerMeterYOffset : losingPlayerMeterYOffset;
  };
  MoveMeter(leftPlayerBar, heightOf(left.score, right.score));
  MoveMeter(rightPlayerBar, heightOf(right.score, left.score));
}

void ZORMultiplayerBarElements::MoveMeter(const engine::Ref<ZORMultiplayerPlayerBar>& bar, int32_t y) const {
  const glm::vec3 from = bar->transform()->localPosition();
  const glm::vec3 to(from.x, static_cast<float>(y), from.z);
  // Starts a movement even if the bar is already in its place, since an earlier movement may still be taking the bar
  // away from there.
  ZORPositionTweener::GetPooledTween(from, to, bar->transform(), false, {.duration = leadChangeAnimationDuration})
      ->Start();
}

void ZORMultiplayerBarElements::FireCenterParticles() {
  if (centerAnimTween || !centerParticleAnim) return;
  centerParticleAnim->object()->SetActive(true);
  centerAnimTween = ZOREngineAnimationTweener::GetPooledTween(
      centerParticleAnim, nullptr, {.onComplete = {this, [this] { centerAnimTween = nullptr; }}});
  if (centerAnimTween) centerAnimTween->Start();
}

void ZORMultiplayerBarElements::StopParticles() {
  leftPlayerBar->StopParticles();
  rightPlayerBar->StopParticles();
  if (centerAnimTween) centerAnimTween->Remove(true, false);
  centerAnimTween = nullptr;
  if (centerParticleAnim) centerParticleAnim->object()->SetActive(false);
}

float ZORMultiplayerBarElements::GetHeight() const {
  return heightReference->size().y * barContainer->localScale().y;
}

void ZORMultiplayerBarElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("leftPlayerBar", leftPlayerBar);
  fields.Needs("rightPlayerBar", rightPlayerBar);
  fields.Needs("barContainer", barContainer);
  fields.Needs("heightReference", heightReference);
  fields("offsetFromTopOfToolbar", _offsetFromTopOfToolbar);
  fields("winningPlayerMeterYOffset", winningPlayerMeterYOffset);
  fields("losingPlayerMeterYOffset", losingPlayerMeterYOffset);
  fields("leadChangeAnimationDuration", leadChangeAnimationDuration);
  fields("centerParticleAnim", centerParticleAnim);
}

// --- Names, scores, pictures ---

void ZORMultiplayerBarController::UpdatePlayerNames(const std::string& argFirstPlayerName,
                                                    const std::string& argSecondPlayerName) {
  if (nameAtlas && nameAtlas->ContainsSprite(argFirstPlayerName) && nameAtlas->ContainsSprite(argSecondPlayerName)) {
    return ShowNames(nameAtlas, argFirstPlayerName, argSecondPlayerName);
  }
  const NameSize& size = ZAVUIManagerBase::isTablet() ? TABLET_NAMES : PHONE_NAMES;
  ZORNativeTextHandler::RenderTextToAtlas(
      {argFirstPlayerName, argSecondPlayerName}, size.fontSize, size.maximumWidth,
      {this, [this, argFirstPlayerName, argSecondPlayerName](std::shared_ptr<ZORNativeTextAtlas> atlas) {
         ShowNames(std::move(atlas), argFirstPlayerName, argSecondPlayerName);
       }});
}

void ZORMultiplayerBarController::ShowNames(std::shared_ptr<ZORNativeTextAtlas> atlas, const std::string& first,
                                            const std::string& second) {
  nameAtlas = std::move(atlas);
  if (!nameAtlas || !nameAtlas->ContainsSprite(first) || !nameAtlas->ContainsSprite(second)) {
    return UpdatePlayerNameLabels(first, second);  // the phone couldn't draw the names
  }
  ForEachLayout([&](ZORMultiplayerBarElements& layout) {
    layout.leftPlayerBar->UpdateUserNameImage(nameAtlas->atlasTexture, *nameAtlas->Find(first));
    layout.rightPlayerBar->UpdateUserNameImage(nameAtlas->atlasTexture, *nameAtlas->Find(second));
  });
}

void ZORMultiplayerBarController::UpdatePlayerNameLabels(const std::string& argFirstPlayerName,
                                                         const std::string& argSecondPlayerName) {
  ForEachLayout([&](ZORMultiplayerBarElements& layout) {
    layout.leftPlayerBar->UpdateUsernameEditor(argFirstPlayerName);
    layout.rightPlayerBar->UpdateUsernameEditor(argSecondPlayerName);
  });
}

void ZORMultiplayerBarController::UpdatePlayerScores(const ZORMultiplayerScore& first,
                                                     const ZORMultiplayerScore& second, bool animateFill) {
  ForEachLayout(&ZORMultiplayerBarElements::UpdateScores, first, second, animateFill);
}

void ZORMultiplayerBarController::UpdatePlayerAvatars(const std::shared_ptr<engine::Texture>& first,
                                                      const std::shared_ptr<engine::Texture>& second) {
  ForEachLayout([&](ZORMultiplayerBarElements& layout) {
    layout.leftPlayerBar->SetPlayerAvatar(first);
    layout.rightPlayerBar->SetPlayerAvatar(second);
  });
}

void ZORMultiplayerBarController::FireParticles(bool argFireLeft, bool argFireRight) {
  if (!ShowAllAnimations()) return;
  ForEachLayout([argFireLeft, argFireRight](ZORMultiplayerBarElements& layout) {
    if (argFireLeft) layout.leftPlayerBar->FireParticles();
    if (argFireRight) layout.rightPlayerBar->FireParticles();
  });
}

void ZORMultiplayerBarController::FireCenterParticles() {
  if (ShowAllAnimations()) ForEachLayout(&ZORMultiplayerBarElements::FireCenterParticles);
}

void ZORMultiplayerBarController::CleanupBar() {
  ForEachLayout([](ZORMultiplayerBarElements& layout) {
    for (const auto& bar : {layout.leftPlayerBar, layout.rightPlayerBar}) {
      bar->UpdateUserNameImage(nullptr, {});
      bar->SetPlayerAvatar(nullptr);
    }
  });
  nameAtlas = nullptr;
}

// --- With the toolbar ---

void ZORMultiplayerBarController::ToggleMultiplayerBar(bool argToolbarShowing, engine::Callback<> onCompletion) {
  if (!CanToggleMultiplayerBar()) return;
  _isToolbarShowing = argToolbarShowing;
  const auto bar = currentlyDisplayedElement()->rectTransform();
  const glm::vec2 from = bar->anchoredPosition();
  const auto arrive = [this, onCompletion] {
    toggleAnimation = nullptr;
    onCompletion();
  };
  toggleAnimation = ZORAnchoredPositionTweener::GetPooledTween(from, {from.x, HeightForToolbar()}, bar,
                                                               {.duration = TOGGLE_ANIMATION_DURATION,
                                                                .easing = ZORTweenerBase::TweenEasing::IOSEaseInOut,
                                                                .onComplete = {this, arrive}});
  toggleAnimation->Start();
}

void ZORMultiplayerBarController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ZORMultiLayoutUI::HandleScreenSizeChanged(currentLayout);
  const auto bar = currentlyDisplayedElement()->rectTransform();
  bar->anchoredPosition({bar->anchoredPosition().x, HeightForToolbar()});
}

void ZORMultiplayerBarController::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutUI::Fields(fields);
  fields("toggleTravelDistance", toggleTravelDistance);
}

}  // namespace ZOR
