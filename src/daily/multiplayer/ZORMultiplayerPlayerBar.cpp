#include "daily/multiplayer/ZORMultiplayerPlayerBar.h"

#include "engine/core/Format.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "tween/ZORGenericTweener.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZORHorizontalFill.h"

namespace ZOR {

ENGINE_COMPONENT(ZORMultiplayerPlayerBar)

namespace {

constexpr float FILL_TWEEN_DURATION = 0.3f;

}  // namespace

void ZORMultiplayerPlayerBar::UpdateScore(int32_t argScore, float argFill, const engine::Color& argFillColor,
                                          bool argAnimate) {
  if (scoreLabel) scoreLabel->text(engine::Format(ZORLocalization::currentCulture(), "{0:N0}", argScore));
  fillImage->color(argFillColor);
  if (argFill == targetFillAmount) return;
  if (fillTweener) fillTweener->Remove(false, false);
  targetFillAmount = argFill;
  if (!argAnimate) return fill->FillAmount(argFill);
  const float before = fill->FillAmount();
  fillTweener = engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(
          this, [this, before, argFill](float progress) { fill->FillAmount(before + (argFill - before) * progress); }),
      ZORTweenTiming{.duration = FILL_TWEEN_DURATION, .easing = ZORTweenerBase::TweenEasing::QuadOut});
  fillTweener->Start();
}

void ZORMultiplayerPlayerBar::UpdateUsernameEditor(const std::string& name) {
  nameLabelEditor->text(name);
  nameLabelEditor->object()->SetActive(true);
  nameLabelTexture->object()->SetActive(false);
}

void ZORMultiplayerPlayerBar::UpdateUserNameImage(std::shared_ptr<engine::Texture> texture,
                                                  const engine::Rect& uvRect) {
  const glm::vec2 size = texture ? texture->size() * uvRect.size() : glm::vec2(0.0f);
  nameLabelTexture->texture(std::move(texture));
  nameLabelTexture->uvRect(uvRect);
  nameLabelTexture->rectTransform()->SetSize(size);
  nameLabelTexture->object()->SetActive(true);
  nameLabelEditor->object()->SetActive(false);
}

void ZORMultiplayerPlayerBar::SetPlayerAvatar(std::shared_ptr<engine::Texture> avatar) {
  playerAvatar->object()->SetActive(avatar != nullptr);
  playerAvatar->texture(std::move(avatar));
}

void ZORMultiplayerPlayerBar::FireParticles() {
  if (barParticles && !barParticles->isPlaying()) barParticles->Play();
}

void ZORMultiplayerPlayerBar::StopParticles() {
  if (barParticles) barParticles->Stop();
}

void ZORMultiplayerPlayerBar::OnDisable() {
  if (fillTweener) fillTweener->Remove(true, false);
  fillTweener = nullptr;
}

void ZORMultiplayerPlayerBar::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("nameLabelEditor", nameLabelEditor);
  fields.Needs("nameLabelTexture", nameLabelTexture);
  fields("scoreLabel", scoreLabel);
  fields.Needs("fill", fill);
  fields.Needs("fillImage", fillImage);
  fields.Needs("playerAvatar", playerAvatar);
  fields("barParticles", barParticles);
}

}  // namespace ZOR
